#include "game/session/LevelLoader2.h"

#include "engine/base/Log.h"
#include "engine/files/Resources.h"
#include "game/charts/MidiNoteGenerator.h"
#include "game/kit/utilities/TSVParser.h"
#include "game/player/GlobalService.h"
#include "game/songs/ConfigSongDataItem.h"

namespace game {
namespace {

constexpr float kDistancePerBeat = 15.75f;  // for charts that know only their beats per minute

struct SongRow {
    int ID = 0;
    std::string SongName, ArtistName, Midi, Mp3File;
    float NoteTimeUnit = 0;
    DESCRIBED(SongRow, ID, SongName, ArtistName, Midi, Mp3File, NoteTimeUnit)
};

std::string NameOfFile(std::string_view address) {
    address.remove_prefix(address.rfind('/') + 1);
    return std::string(address.substr(0, address.rfind('.')));
}

void TakeSpeed(ConfigSongDataItem& song, const std::vector<TimedSpeed>& speeds) {
    song.speedByTempo.clear();
    if (speeds.empty()) return;
    if (speeds[0].first < 0) song.beginDistanceBySecond = speeds[0].second * kDistancePerBeat;
    else song.speedByTempo = speeds;
}

}  // namespace

std::shared_ptr<ConfigSongDataItem> LevelLoader2::FindSong(std::string_view name) {
    const auto sheet = engine::TheResources().Read("song-metadata", ".tsv");
    const auto rows = TSVParser::ParseTSVData<SongRow>(sheet.value_or(""));
    if (!rows) return nullptr;
    const auto row =
        std::find_if(rows->begin(), rows->end(), [&](const SongRow& r) { return NameOfFile(r.Midi) == name; });
    if (row == rows->end()) return nullptr;
    auto song = std::make_shared<ConfigSongDataItem>();
    song->id = row->ID;
    song->songName = row->SongName;
    song->singerName = row->ArtistName;
    song->urlNoteData = row->Midi;
    song->urlAudioFile = row->Mp3File;
    song->noteTimeUnit = row->NoteTimeUnit;
    return song;
}

std::optional<std::string> LevelLoader2::FindSound(const ConfigSongDataItem& song) {
    return engine::TheResources().Find("cached_songs/" + NameOfFile(song.urlAudioFile), ".ogg");
}

NoteList LevelLoader2::PrepareNoteData(ConfigSongDataItem& song) {
    const auto file = engine::TheResources().Read("cached_songs/" + NameOfFile(song.urlNoteData), ".mid");
    if (!file) {
        engine::LogError("no chart for " + song.songName);
        return {};
    }
    MidiNoteGenerator generator(midi::ChartRules::Current(), GlobalService::Instance());
    NoteList notes;
    const std::span bytes(reinterpret_cast<const std::uint8_t*>(file->data()), file->size());
    generator.GenerateNotes(bytes, &song,
                            {.OnComplete =
                                 [&](const MidiNoteParserResult& chart) {
                                     notes = chart.NotesList;
                                     TakeSpeed(song, chart.SpeedTempo.value_or(std::vector<TimedSpeed>()));
                                 },
                             .OnError = [](const MidiNoteParserError& e) { engine::LogWarning(e.Reason); }});
    return notes;
}

}  // namespace game
