// songsmith: makes a song's recording and its charts from one readable score.
#include <malloc.h>

#include <climits>
#include <cstring>
#include <fstream>
#include <iostream>

#include <fmt/format.h>
#include <fmt/ranges.h>

#include "Catalogue.h"
#include "ChartWriter.h"
#include "Clashes.h"
#include "Mixer.h"

using namespace songsmith;
namespace fs = std::filesystem;

namespace {

constexpr const char* kUsage =
    "songsmith make SCORE GROOVES SOUNDFONT FOLDER   writes SCORE's recording into FOLDER\n"
    "songsmith charts SCORE GROOVES FOLDER           writes SCORE's charts into FOLDER\n"
    "songsmith sheets SONGS.JSON GROOVES FOLDER      writes the song sheets that the game reads\n"
    "songsmith clashes SCORE GROOVES                 lists where two parts hold notes that do not go together\n"
    "songsmith table SONGS.JSON GROOVES FOLDER       measures the songs made into FOLDER; fails when one is out of "
    "line\n";

int makeCharts(const fs::path& song, const fs::path& grooves, const fs::path& folder) {
    const Score score = readScore(song, grooves);
    const Performance performance = perform(score);
    for (const Chart& chart : score.charts) {
        const ChartFile file = writeChart(score, performance, chart);
        std::ofstream out(folder / chartFileName(score.id, chart.name), std::ios::binary);
        out.write(reinterpret_cast<const char*>(file.midi.data()), static_cast<std::streamsize>(file.midi.size()));
        if (!out) throw std::runtime_error(fmt::format("{}: cannot write to {}", score.id, folder.string()));
    }
    return 0;
}

int make(const fs::path& song, const fs::path& grooves, const fs::path& soundFont, const fs::path& folder) {
    const Score score = readScore(song, grooves);
    const Performance performance = perform(score);
    Orchestra orchestra(soundFont);
    const Recording recording = record(score, performance, orchestra);
    // What cannot be heard out of the finished mix goes with it, for the table.
    writeOgg(recording.audio, folder / (score.id + ".ogg"), fmt::format("{:.1f}", fmt::join(recording.leads, " ")));
    return 0;
}

int listClashes(const fs::path& song, const fs::path& grooves) {
    const Score score = readScore(song, grooves);
    const auto note = [&](const Clash& clash, int which) {
        constexpr const char* kNames[] = {"C", "C#", "D", "Eb", "E", "F", "F#", "G", "Ab", "A", "Bb", "B"};
        const int pitch = clash.pitches[which];
        return fmt::format("{} {}{}", score.parts[clash.parts[which]].name, kNames[pitch % 12], pitch / 12 - 1);
    };
    for (const Clash& clash : findClashes(score, perform(score))) {
        fmt::print("{:<20} bar {:>2}  {:.1f} s  {}, {}\n", score.form[clash.section], clash.bar, clash.seconds,
                   note(clash, 0), note(clash, 1));
    }
    return 0;
}

}  // namespace

int main(int count, char** words) {
    // What one part's large buffers leave is there for the next one's: new memory costs a quarter of the time.
    mallopt(M_MMAP_MAX, 0);
    mallopt(M_TRIM_THRESHOLD, INT_MAX);
    try {
        const std::string_view command = count > 1 ? words[1] : "";
        if (command == "make" && count == 6) return make(words[2], words[3], words[4], words[5]);
        if (command == "charts" && count == 5) return makeCharts(words[2], words[3], words[4]);
        if (command == "clashes" && count == 4) return listClashes(words[2], words[3]);
        if (command == "sheets" && count == 5) return writeSheets(words[2], words[3], words[4]);
        if (command == "table" && count == 5) return printTable(words[2], words[3], words[4]);
        std::cerr << kUsage;
        return 2;
    } catch (const std::exception& fault) {
        std::cerr << fault.what() << '\n';
        return 1;
    }
}
