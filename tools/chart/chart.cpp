// Prints the notes of a chart file and, with --svg FILE, draws them.
#include <fmt/format.h>

#include <fstream>
#include <iterator>

#include "ChartDrawing.h"
#include "GameCharts.h"
#include "engine/sound/midi/MidiFile.h"
#include "engine/sound/midi/MidiHeader.h"
#include "game/charts/MidiNoteGenerator.h"
#include "game/charts/PlainSong.h"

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

void PrintHeader(const engine::MidiFile& file) {
    const engine::MidiHeader header = engine::MidiHeader::Read(file.MetaEvents());
    if (!header.name.empty()) fmt::print("name {}\n", header.name);
    if (!header.copyright.empty()) fmt::print("copyright {}\n", header.copyright);
    for (const std::string& text : header.texts) fmt::print("text {}\n", text);
    for (const auto& [numerator, denominator] : header.timeSignatures)
        fmt::print("time {}/{}\n", numerator, denominator);
    for (const auto& [key, scale] : header.keySignatures) fmt::print("key {} {}\n", key, scale);
}

float ReadBeat(const engine::MidiFile& file) {
    for (const engine::MidiEvent& event : file.MetaEvents())
        if (event.kind == engine::MidiEventKind::Tempo)
            return static_cast<float>(event.MicrosecondsPerQuarterNote()) / 1e6f;
    return 0.5f;
}

}  // namespace

int main(int count, char** arguments) {
    const std::vector<std::string> given(arguments + 1, arguments + count);
    if (given.empty()) {
        fmt::print(
            "chart FILE.mid [--tile MILLISECONDS] [--svg PICTURE.svg]\n"
            "chart FILE.mid --game GAME [--set NAME=VALUE]   as one of the small games reads it\n");
        return 2;
    }
    float tile = 0;
    std::string picture, game;
    chart::Settings settings;
    for (std::size_t i = 1; i + 1 < given.size(); i += 2) {
        if (given[i] == "--tile") tile = std::stof(given[i + 1]);
        if (given[i] == "--svg") picture = given[i + 1];
        if (given[i] == "--game") game = given[i + 1];
        if (const std::size_t is = given[i + 1].find('='); given[i] == "--set" && is != std::string::npos) {
            settings[given[i + 1].substr(0, is)] = given[i + 1].substr(is + 1);
        }
    }

    const std::vector<std::uint8_t> bytes = ReadFile(given[0].c_str());
    if (!game.empty()) return chart::ShowGameChart(game, bytes, settings);
    const engine::MidiFile file(bytes);
    PrintHeader(file);
    const float secondsPerBeat = ReadBeat(file);
    const PlainSong song(tile > 0 ? tile : secondsPerBeat * 499.9f);  // half a beat; tiles are rounded up
    ChartSession session;
    MidiNoteGenerator generator(midi::ChartRules::Current(), session);
    std::optional<MidiNoteParserResult> chart;
    generator.GenerateNotes(bytes, &song, {.OnComplete = [&](const auto& result) { chart = result; }});
    if (!chart) return 1;

    chart->MoodMap = session.moodMapListNew;
    PrintNotes(*chart);
    for (const auto& [time, speed] : chart->SpeedTempo.value_or(std::vector<TimedSpeed>()))
        fmt::print("speed {:.3f} from {:.3f} s\n", speed, time);
    fmt::print("{} notes, {} ticks a tile, read by {}\n", chart->NotesList.size(), ChartFacts::Latest().TickPerTile,
               chart->ParserName.empty() ? "an older parser" : chart->ParserName);
    if (!picture.empty()) std::ofstream(picture) << DrawChart(*chart, secondsPerBeat);
}
