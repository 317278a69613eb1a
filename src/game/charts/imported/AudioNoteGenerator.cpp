#include "game/charts/imported/AudioNoteGenerator.h"

#include <filesystem>

#include "engine/base/Log.h"
#include "engine/base/json/Json.h"
#include "engine/base/math/Random.h"
#include "engine/files/DataFolder.h"
#include "engine/sound/Clip.h"
#include "engine/sound/Samples.h"
#include "engine/sound/Tempo.h"
#include "engine/time/Workers.h"
#include "engine/web/WebRequest.h"
#include "game/charts/imported/AudioInfo.h"

namespace game {

using engine::Clip;
using engine::Ref;
using engine::Task;

namespace {

constexpr double kShortestSong = 30;
constexpr double kShortestHold = 0.3;

struct Beat {
    float time, duration;
};
struct Analysis {
    int bpm = 0;
    std::vector<Beat> beats = {};
};

std::string FileOf(const std::string& path) {
    std::string name = std::filesystem::path(path).stem().string();
    std::erase_if(name, [](char c) { return (c >= 0 && c < ' ') || c == '\x7F'; });
    return name + ".local";
}

// Also destroys the clip, which nobody will play now.
[[noreturn]] void Fail(const char* what, const std::string& path, Clip* clip) {
    if (clip) clip->Destroy();
    throw std::runtime_error(what + ("\n" + path));
}

Task<Ref<Clip>> LoadAudioClip(std::string path) {
    if (path.empty()) throw std::runtime_error("Get audio clip error!");
    const auto request = engine::WebRequest::Get(path.find("file://") == path.npos ? "file://" + path : path);
    co_await request->Send();
    if (!request->Succeeded()) {
        engine::Log("====> Get audio clip error!\n" + path);
        throw std::runtime_error("Get audio clip error!");
    }
    Clip* clip = request->AsClip();
    if (!clip) engine::Log("====> Clip is null!");
    if (!clip || clip->Frames() == 0) Fail("====> Get clip info error!", path, clip);
    co_return clip;
}

Analysis Analyse(const std::shared_ptr<engine::Samples>& sound, int tempo) {
    const AudioInfo info(sound, tempo);
    Analysis analysis{.bpm = info.BPM};
    for (const AudioInfo::PeakSampleInfo& peak : info.GeneratePeaks())
        analysis.beats.push_back({static_cast<float>(peak.begin.timeAppear),
                                  static_cast<float>(peak.end.timeAppear - peak.begin.timeAppear)});
    return analysis;
}

NoteData MakeNote(const Beat& beat, int order) {
    NoteData note;
    note.nodeID = note.noteOrder = order;
    note.duration = note.durationScaleApplied = beat.duration;
    note.timeAppear = note.timeAppearScaleApplied = beat.time;
    note.indexTrack = 1;
    note.laneIndex = engine::TheRandom().Int(0, 4);
    note.type = beat.duration >= static_cast<float>(kShortestHold) ? NoteDataType::Multi : NoteDataType::Single;
    return note;
}

Task<AudioNoteGenerator::SaveNoteData> CreateChart(std::string path, Ref<Clip> clip) {
    if (clip->Length() < kShortestSong) Fail("====> Get clip info error!", path, &*clip);
    Analysis analysis;
    try {
        const int tempo = co_await engine::EstimateTempo(*clip);
        const auto analyse = [sound = clip->Data(), tempo] { return Analyse(sound, tempo); };
        analysis = co_await engine::TheWorkers().Run(analyse);
    } catch (const std::invalid_argument&) { Fail("====> Init audio info error!", path, &*clip); }

    AudioNoteGenerator::SaveNoteData chart;
    chart.bpm = analysis.bpm;
    chart.duration = static_cast<float>(clip->Length());
    for (const Beat& beat : analysis.beats) chart.data.push_back(MakeNote(beat, static_cast<int>(chart.data.size())));
    engine::TheDataFolder().Write(FileOf(path),
                                  engine::WriteJson(chart, engine::JsonForm::Compact, engine::JsonDialect::Plain));
    co_return chart;
}

// Another song may have had the same name; then the length differs.
std::optional<AudioNoteGenerator::SaveNoteData> ReadChart(const std::string& path, const Clip& clip) {
    const auto text = engine::TheDataFolder().Read(FileOf(path));
    AudioNoteGenerator::SaveNoteData chart;
    if (!text || !engine::ReadJson(chart, *text, engine::kPlainJson).empty() || chart.data.empty()) return {};
    if (std::abs(chart.duration - static_cast<float>(clip.Length())) > 0.05f) return {};
    return chart;
}

}  // namespace

AudioNoteGenerator::SaveNoteData& AudioNoteGenerator::CurrentNoteData() {
    static const engine::PerRun<SaveNoteData> current;
    return *current;
}

bool AudioNoteGenerator::HasNoteData(const std::string& path) { return engine::TheDataFolder().Has(FileOf(path)); }

Task<AudioNoteGenerator::Chart> AudioNoteGenerator::GetNoteData(std::string path) {
    const Ref<Clip> clip = co_await LoadAudioClip(path);
    auto chart = ReadChart(path, *clip);
    if (!chart) chart = co_await CreateChart(path, clip);
    CurrentNoteData() = *chart;
    NoteList notes;
    for (NoteData& note : chart->data) notes.push_back(std::make_shared<NoteData>(std::move(note)));
    co_return Chart{clip, std::move(notes), chart->bpm};
}

Task<> AudioNoteGenerator::CreateNoteData(std::string path) {
    const Ref<Clip> clip = co_await LoadAudioClip(path);
    if (!ReadChart(path, *clip)) co_await CreateChart(path, clip);
    clip->Destroy();
}

}  // namespace game
