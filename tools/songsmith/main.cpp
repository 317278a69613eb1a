// songsmith: makes a song's recording and its charts from one readable score.
#include <cstring>
#include <fstream>
#include <iostream>

#include <fmt/format.h>

#include "Catalogue.h"
#include "ChartWriter.h"
#include "Mixer.h"

using namespace songsmith;
namespace fs = std::filesystem;

namespace {

constexpr const char* kUsage =
    "songsmith make SCORE GROOVES SOUNDFONT FOLDER   writes SCORE's .ogg and .mid files into FOLDER\n"
    "songsmith sheets SONGS.JSON GROOVES FOLDER      writes the song sheets that the game reads\n"
    "songsmith table SONGS.JSON GROOVES FOLDER       measures the songs made into FOLDER; fails when one is out of "
    "line\n";

int make(const fs::path& song, const fs::path& grooves, const fs::path& soundFont, const fs::path& folder) {
    const Score score = readScore(song, grooves);
    const Performance performance = perform(score);
    for (const Chart& chart : score.charts) {
        const ChartFile file = writeChart(score, performance, chart);
        std::ofstream out(folder / chartFileName(score.id, chart.name), std::ios::binary);
        out.write(reinterpret_cast<const char*>(file.midi.data()), static_cast<std::streamsize>(file.midi.size()));
        if (!out) throw std::runtime_error(fmt::format("{}: cannot write to {}", score.id, folder.string()));
    }
    Orchestra orchestra(soundFont);
    const Recording recording = record(score, performance, orchestra);
    // What cannot be heard out of the finished mix goes with it, for the table.
    writeOgg(recording.audio, folder / (score.id + ".ogg"), fmt::format("{:.1f}", fmt::join(recording.leads, " ")));
    return 0;
}

}  // namespace

int main(int count, char** words) {
    try {
        const std::string_view command = count > 1 ? words[1] : "";
        if (command == "make" && count == 6) return make(words[2], words[3], words[4], words[5]);
        if (command == "sheets" && count == 5) return writeSheets(words[2], words[3], words[4]);
        if (command == "table" && count == 5) return printTable(words[2], words[3], words[4]);
        std::cerr << kUsage;
        return 2;
    } catch (const std::exception& fault) {
        std::cerr << fault.what() << '\n';
        return 1;
    }
}
