#include "Catalogue.h"

#include <algorithm>
#include <cmath>
#include <fstream>
#include <future>
#include <map>

#include <fmt/format.h>
#include <nlohmann/json.hpp>

#include "Audio.h"
#include "ChartWriter.h"

namespace songsmith {
namespace {

namespace fs = std::filesystem;
using Json = nlohmann::ordered_json;

constexpr std::string_view kHost = "https://songs.noctavia.example/";

struct Entry {
    Json song;
    std::string chart;  // "" = the song's main chart
    int number;
    std::string difficulty;
};

// A song and, after it, its harder variants.
std::vector<Entry> entries(const fs::path& songs) {
    std::vector<Entry> all;
    for (const Json& song : Json::parse(std::ifstream(songs))) {
        if (!fs::exists(songs.parent_path() / (song.at("id").get<std::string>() + ".song"))) continue;
        all.push_back({song, "", song.at("number"), song.at("difficulty")});
        for (const Json& more : song.value("variants", Json::array())) {
            all.push_back({song, more.at("chart"), more.at("number"), more.at("difficulty")});
        }
    }
    return all;
}

struct Work {
    Score score;
    Performance performance;
    ChartFile chart;
};

Work workOn(const Entry& entry, const fs::path& songs, const fs::path& grooves) {
    const std::string id = entry.song.at("id");
    Work work{readScore(songs.parent_path() / (id + ".song"), grooves), {}, {}};
    work.performance = perform(work.score);
    const auto chart = std::ranges::find(work.score.charts, entry.chart, &Chart::name);
    if (chart == work.score.charts.end()) throw ScoreError(fmt::format("{}: has no chart '{}'", id, entry.chart));
    work.chart = writeChart(work.score, work.performance, *chart);
    return work;
}

std::string row(const std::vector<std::string>& cells) { return fmt::format("{}\n", fmt::join(cells, "\t")); }

void write(const fs::path& file, const std::string& text) {
    fs::create_directories(file.parent_path());
    std::ofstream out(file);
    out << text;
    if (!out) throw std::runtime_error(file.string() + ": cannot be written");
}

// The songs of the lava quest, in their order. The first start reads the same sheet, but knows its cells by their
// place; so each column stands where the first start looks for it, and those between are empty.
std::string questSheet(const fs::path& list, const std::vector<std::string>& columns,
                       const std::map<std::string, std::vector<std::string>>& songs) {
    static const std::map<std::string, size_t> places{
        {"ID", 0},           {"SongName", 1},    {"ArtistName", 2},    {"levelUnlock", 3}, {"Midi", 10},
        {"Mp3File", 11},     {"MP3Preview", 13}, {"Difficulty", 23},   {"CoverImage", 31}, {"genre", 32},
        {"SquareImage", 39}, {"zrm_id_v3", 40},  {"NoteTimeUnit", 42}, {"Country", 45}};
    const auto spread = [&](const std::vector<std::string>& cells) {
        std::vector<std::string> wide(46);
        for (size_t i = 0; i < columns.size(); ++i) {
            const auto place = places.find(columns[i]);
            if (place != places.end()) wide[place->second] = cells[i];
        }
        return row(wide);
    };
    std::string sheet = spread(columns);
    std::ifstream ids(list);
    for (std::string id; ids >> id;) {
        const auto song = songs.find(id);
        if (song == songs.end()) throw ScoreError(fmt::format("{}: there is no song '{}'", list.string(), id));
        sheet += spread(song->second);
    }
    return sheet;
}

// The list that developers test with: a few songs, each of a type that the usual list lacks. It is both the ordered
// list and the sheet of details, whose names for the unlocking level differ in a letter.
std::string testSheet(const fs::path& list, std::vector<std::string> columns,
                      const std::map<std::string, std::vector<std::string>>& songs) {
    columns.insert(columns.end(), {"LevelUnlock", "SongType"});
    std::string sheet = row(columns);
    std::ifstream lines(list);
    for (std::string id, type; lines >> id >> type;) {
        const auto song = songs.find(id);
        if (song == songs.end()) throw ScoreError(fmt::format("{}: there is no song '{}'", list.string(), id));
        std::vector<std::string> cells = song->second;
        cells.insert(cells.end(), {"1", type});
        sheet += row(cells);
    }
    return sheet;
}

struct Measure {
    std::string name;
    double seconds, loud, peak, first, last;
    size_t notes;
    double slips;  // how far the first heard note is from the first tile, ms
};

// Where the recording first is clearly heard: a fifth of the peak of its first moments.
double firstHeard(const Audio& audio, double expected) {
    const auto end = audio.begin() + 2 * static_cast<ptrdiff_t>((expected + 0.2) * kRate);
    const double highest = peak({audio.begin(), end});
    const auto heard = std::find_if(audio.begin(), end, [&](float sample) { return std::abs(sample) > highest * 0.2; });
    return static_cast<double>((heard - audio.begin()) / 2) / kRate;
}

Measure measure(const Entry& entry, const fs::path& songs, const fs::path& grooves, const fs::path& folder) {
    const Work work = workOn(entry, songs, grooves);
    const Audio audio = readAudio(folder / (work.score.id + ".ogg"));
    const std::vector<double>& times = work.chart.times;
    return {work.score.id + (entry.chart.empty() ? "" : " " + entry.chart),
            static_cast<double>(audio.size() / 2) / kRate,
            loudness(audio),
            peak(audio),
            times.front(),
            times.back(),
            times.size(),
            1000 * (firstHeard(audio, times.front()) - times.front())};
}

}  // namespace

std::string chartFileName(const std::string& song, const std::string& chart) {
    return song + (chart.empty() ? "" : "." + chart) + ".mid";
}

int writeSheets(const fs::path& songs, const fs::path& grooves, const fs::path& folder) {
    const std::vector<std::string> columns{
        "ID",    "SongName",    "ArtistName", "levelUnlock",  "Midi",    "Mp3File",   "MP3Preview", "Difficulty",
        "genre", "SquareImage", "CoverImage", "NoteTimeUnit", "Country", "multiDiff", "zrm_id_v3",  "ArtistGroupID"};
    std::string metadata = row(columns);
    std::string list = row({"ID", "LevelUnlock"});
    std::map<std::string, std::vector<std::string>> mainCharts;
    for (const Entry& entry : entries(songs)) {
        const std::string id = entry.song.at("id"), audio = fmt::format("{}{}.ogg", kHost, id);
        const std::string cover = fmt::format("{}{}_square.png", kHost, entry.song.at("number").get<int>());
        const int unlock = entry.song.at("unlock");
        std::vector<std::string> variants;
        if (entry.chart.empty()) {
            for (const Json& more : entry.song.value("variants", Json::array())) {
                variants.push_back(std::to_string(more.at("number").get<int>()));
            }
        }
        const std::vector<std::string> cells{
            std::to_string(entry.number),
            entry.song.at("title"),
            entry.song.at("composer"),
            std::to_string(unlock),
            fmt::format("{}{}", kHost, chartFileName(id, entry.chart)),
            audio,
            audio,
            entry.difficulty,
            entry.song.at("genre"),
            cover,
            cover,
            fmt::format("{:.4f}", workOn(entry, songs, grooves).chart.tileMilliseconds),
            "GL",
            fmt::format("{}", fmt::join(variants, ";")),
            fmt::format("song-{:04}", entry.number),
            entry.song.at("group")};
        metadata += row(cells);
        list += row({std::to_string(entry.number), std::to_string(unlock)});
        if (entry.chart.empty()) mainCharts[id] = cells;
    }
    write(folder / "song-metadata.tsv", metadata);
    write(folder / "main_song_list" / "main.tsv", list);
    write(folder / "test_song_list.tsv", testSheet(songs.parent_path() / "test-list.txt", columns, mainCharts));
    write(folder / "tutorial_songdata.tsv", questSheet(songs.parent_path() / "lava-quest.txt", columns, mainCharts));
    return 0;
}

int printTable(const fs::path& songs, const fs::path& grooves, const fs::path& folder) {
    std::vector<std::future<Measure>> measures;
    for (const Entry& entry : entries(songs)) {
        measures.push_back(std::async(std::launch::async, [=] { return measure(entry, songs, grooves, folder); }));
    }
    fmt::print("{:<24}{:>8}{:>8}{:>8}{:>8}{:>8}{:>10}{:>8}\n", "song", "length", "tiles", "a sec.", "LUFS", "peak",
               "onset ms", "outro");
    int faults = 0;
    for (std::future<Measure>& future : measures) {
        const Measure m = future.get();
        const double outro = m.seconds - m.last;
        const bool fine = m.seconds >= 60 && m.seconds <= 100 && std::abs(m.loud + 14) < 1 && m.peak < 0.999 &&
                          std::abs(m.slips) < 5 && outro < 5;
        faults += !fine;
        fmt::print("{:<24}{:>8.1f}{:>8}{:>8.2f}{:>8.1f}{:>8.3f}{:>10.1f}{:>8.1f}{}\n", m.name, m.seconds, m.notes,
                   static_cast<double>(m.notes) / (m.last - m.first), m.loud, m.peak, m.slips, outro,
                   fine ? "" : "  !");
    }
    return faults ? 1 : 0;
}

}  // namespace songsmith
