#include "game/safemode/tamborel/play/LevelLoader.h"

#include "engine/base/Log.h"
#include "game/safemode/tamborel/chart/FruitModeMidiParser.h"

namespace game::tamborel {
namespace {
constexpr int kMostPoints = 40;  // for one fruit
}

void LevelLoader::LoadLevel(const SongDataConfig& model) {
    _songId = std::to_string(model.ID);
    CurrentSongDataConfig = model;
    Parse();
}

void LevelLoader::LoadLevel(const std::string& id) {
    engine::Log("LoadMidiFromResources");
    CurrentSongDataConfig = _songList->SongData.At(id);
    Parse();
}

void LevelLoader::Parse() {
    std::optional<LevelMidiParseResult> parsed;
    std::string problem;
    FruitModeMidiParser().GenerateNotes(
        CurrentSongDataConfig.MidiBytes(), {},
        [&](const LevelMidiParseResult& result, const auto&) { parsed = result; },
        [&](const std::string& message) { problem = message; });
    if (parsed && parsed->NoteData.empty()) problem = "there are no notes";
    if (parsed && !parsed->HasTempo) problem = "there is no tempo";
    if (!problem.empty()) {
        engine::LogError("[LevelLoader] " + CurrentSongDataConfig.Midi + ": " + problem);
        return OnError(problem);
    }
    TotalLevelScore = static_cast<int>(parsed->NoteData.size()) * kMostPoints;
    OnMidiParsed(*parsed);
}

void LevelLoader::UpdateStatus(bool isProcessing, const std::string& textInfo) {
    engine::Log(std::string("ShowUIInfo: isProcessing: ") + (isProcessing ? "True" : "False") +
                "\ttextInfo: " + textInfo);
    OnUpdateStatus(isProcessing, textInfo);
    if (!isProcessing) OnDownloadSongError(textInfo);
}

}  // namespace game::tamborel
