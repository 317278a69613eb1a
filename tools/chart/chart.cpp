// Prints the notes of a chart file and, with --svg FILE, draws them.
#include <fmt/format.h>

#include <fstream>
#include <iterator>

#include "ChartDrawing.h"
#include "game/charts/MidiNoteParserResult.h"
#include "game/charts/MidiParserConfig.h"
#include "game/charts/PlainSong.h"
#include "game/charts/midi/MidiFile.h"
#include "game/charts/pipeline/MidiNoteParser.h"

using namespace game;

namespace {

std::vector<std::uint8_t> ReadFile(const char* path) {
    std::ifstream file(path, std::ios::binary);
    return {std::istreambuf_iterator<char>(file), {}};
}

void PrintNotes(const MidiNoteParserResult& chart) {
    fmt::print("{:>5} {:>9} {:>8} {:>7} {:>5} {:>4} {:>4} {:<16} {}\n", "note", "time", "length", "tick", "long",
               "lane", "vel", "kind", "moves to");
    for (std::size_t i = 0; i < chart.NotesList.size(); i++) {
        const NoteData& note = *chart.NotesList[i];
        std::string moves;
        if (note.segmentLane)
            for (int lane : *note.segmentLane) moves += fmt::format("{} ", lane);
        fmt::print("{:>5} {:>9.3f} {:>8.3f} {:>7} {:>5} {:>4} {:>4} {:<16} {}\n", i, note.timeAppear, note.duration,
                   note.midiTimeOn, note.midiDuration, note.laneIndex, note.velocity, ToString(note.type), moves);
    }
}

}  // namespace

int main(int count, char** arguments) {
    const std::vector<std::string> given(arguments + 1, arguments + count);
    if (given.empty()) {
        fmt::print("chart FILE.mid [--tile MILLISECONDS] [--svg PICTURE.svg]\n");
        return 2;
    }
    float tile = 0;
    std::string picture;
    for (std::size_t i = 1; i + 1 < given.size(); i += 2) {
        if (given[i] == "--tile") tile = std::stof(given[i + 1]);
        if (given[i] == "--svg") picture = given[i + 1];
    }

    const std::vector<std::uint8_t> bytes = ReadFile(given[0].c_str());
    midi::MidiFile file(bytes);
    float secondsPerBeat = 0.5f;
    for (const midi::MidiEvent& event : file.MetaEvents())
        if (event.kind == midi::MidiEventKind::Tempo) {
            secondsPerBeat = static_cast<float>(event.MicrosecondsPerQuarterNote()) / 1e6f;
            break;
        }
    if (tile <= 0) tile = secondsPerBeat * 500;  // half a beat
    PlainSong song(tile);
    midi::ChartTracks tracks;
    for (const midi::MidiTrack& track : file.tracks) {
        if (track.name == "main2") tracks.main = &track;
        if (track.name == "relation") tracks.relation = &track;
        if (track.name == "support") tracks.support = &track;
    }
    midi::MidiNoteParser parser(midi::MakeMidiParserConfig(midi::ChartNoteKinds::All()));
    ChartCallbacks callbacks;
    callbacks.OnError = [](const MidiNoteParserError& error) {
        fmt::print(stderr, "{}: {}\n", error.ParserName, error.Reason);
    };
    callbacks.OnComplete = [&](const MidiNoteParserResult& chart) {
        PrintNotes(chart);
        if (chart.SpeedTempo)
            for (const auto& [time, speed] : *chart.SpeedTempo) fmt::print("speed {:.3f} from {:.3f} s\n", speed, time);
        fmt::print("{} notes, {} ticks a tile\n", chart.NotesList.size(), chart.TickPerTile);
        if (!picture.empty()) std::ofstream(picture) << DrawChart(chart, secondsPerBeat);
    };
    parser.ParseDataME(song, file, tracks, callbacks);
}
