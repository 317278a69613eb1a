#include "Catalogue.h"

#include <algorithm>
#include <cmath>
#include <fstream>
#include <future>
#include <iterator>
#include <map>
#include <set>
#include <sstream>

#include <fmt/format.h>
#include <fmt/ranges.h>
#include <nlohmann/json.hpp>

#include "Audio.h"
#include "ChartWriter.h"
#include "Clashes.h"
#include "Instrument.h"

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
    const auto typePlace = std::ranges::find(columns, "SongType") - columns.begin();
    columns.emplace_back("LevelUnlock");
    std::string sheet = row(columns);
    std::ifstream lines(list);
    for (std::string id, type; lines >> id >> type;) {
        const auto song = songs.find(id);
        if (song == songs.end()) throw ScoreError(fmt::format("{}: there is no song '{}'", list.string(), id));
        std::vector<std::string> cells = song->second;
        cells[typePlace] = type;
        cells.emplace_back("1");
        sheet += row(cells);
    }
    return sheet;
}

constexpr double kNever = 999;

struct Measure {
    std::string name;
    double seconds, loud, peak, first, last;
    size_t notes;
    double slips;        // how far the first heard note is from the first tile, ms
    double tune, dance;  // seconds until those begin, or kNever
    bool isDance;
    int repeated;             // share of notes in the second voice that only repeat the one before, %
    std::ptrdiff_t sections;  // with a tapped part
    std::ptrdiff_t buried;    // of these
    double clashes;           // seconds
};

std::set<std::string> tunesOf(const Score& score, const Section& section, const std::string& part) {
    std::set<std::string> tunes;
    const auto line = section.lines.find(part);
    if (line == section.lines.end()) return tunes;
    for (const Play& play : line->second.plays) {
        if (score.tunes.contains(play.what)) tunes.insert(play.what);
    }
    return tunes;
}

// When the part that is tapped first has a melody.
double tuneBegins(const Work& work) {
    double begins = kNever;
    for (size_t p = 0; p < work.score.parts.size(); ++p) {
        const std::string& part = work.score.parts[p].name;
        for (const Sound& sound : work.performance.parts[p]) {
            const Section& section = work.score.sections.at(work.score.form[sound.section]);
            if (section.tiles.empty() || section.tiles[0] != part || tunesOf(work.score, section, part).empty())
                continue;
            begins = std::min(begins, sound.start);
        }
    }
    return begins;
}

// When both a kick and what answers it were heard.
double danceBegins(const Work& work) {
    const std::set<int> kicks{35, 36}, answers{37, 38, 39, 40, 60, 65};  // rim, snares, clap, bongo, timbale
    double kick = kNever, answer = kNever;
    for (size_t p = 0; p < work.score.parts.size(); ++p) {
        if (!instrument(work.score.parts[p].instrument).drums) continue;
        for (const Sound& sound : work.performance.parts[p]) {
            if (kicks.contains(sound.pitch)) kick = std::min(kick, sound.start);
            if (answers.contains(sound.pitch)) answer = std::min(answer, sound.start);
        }
    }
    return std::max(kick, answer);
}

// Of melodies beside the tapped one; who plays that, too, is no second voice.
int repeatedNotes(const Work& work) {
    const Score& score = work.score;
    int notes = 0, repeated = 0;
    for (size_t p = 0; p < score.parts.size(); ++p) {
        const Sound* before = nullptr;
        for (const Sound& sound : work.performance.parts[p]) {
            const Section& section = score.sections.at(score.form[sound.section]);
            const std::set<std::string> own = tunesOf(score, section, score.parts[p].name);
            if (section.tiles.empty() || own.empty()) continue;
            const std::set<std::string> tapped = tunesOf(score, section, section.tiles[0]);
            if (std::ranges::any_of(own, [&](const std::string& tune) { return tapped.contains(tune); })) continue;
            if (before && before->section == sound.section) {
                ++notes;
                repeated += before->pitch == sound.pitch;
            }
            before = &sound;
        }
    }
    return notes ? 100 * repeated / notes : 0;
}

double clashingSeconds(const Work& work) {
    double seconds = 0;
    for (const Clash& clash : findClashes(work.score, work.performance)) seconds += clash.seconds;
    return seconds;
}

Measure measure(const Entry& entry, const fs::path& songs, const fs::path& grooves, const fs::path& folder) {
    const Work work = workOn(entry, songs, grooves);
    const fs::path recording = folder / (work.score.id + ".ogg");
    const Audio audio = readAudio(recording);
    std::istringstream comment(readComment(recording));
    const std::vector<double> leads{std::istream_iterator<double>(comment), {}};
    const std::vector<double>& times = work.chart.times;
    return {work.score.id + (entry.chart.empty() ? "" : " " + entry.chart),
            static_cast<double>(audio.size() / 2) / kRate,
            loudness(audio),
            peak(audio),
            times.front(),
            times.back(),
            times.size(),
            1000 * (firstHeard(audio, times.front()) - times.front()),
            tuneBegins(work),
            danceBegins(work),
            entry.song.at("genre").get<std::string>().find("Dance") != std::string::npos,
            repeatedNotes(work),
            std::ssize(leads),
            std::ranges::count_if(leads, [](double lead) { return lead < -4; }),
            clashingSeconds(work)};
}

}  // namespace

std::string chartFileName(const std::string& song, const std::string& chart) {
    return song + (chart.empty() ? "" : "." + chart) + ".mid";
}

double firstHeard(const Audio& audio, double expected) {
    constexpr auto kPause = 2 * kRate * 3 / 1000;  // longer than a note itself stays so quiet between two waves
    const auto end = audio.begin() + 2 * static_cast<ptrdiff_t>((expected + 0.1) * kRate);
    const double highest = peak({audio.begin(), end});
    const auto note = std::find_if(audio.begin(), end, [&](float sample) { return std::abs(sample) > highest / 2; });
    const auto pause = std::search_n(std::reverse_iterator(note), audio.rend(), kPause, highest / 5,
                                     [](float sample, double quiet) { return std::abs(sample) <= quiet; });
    return static_cast<double>((pause.base() - audio.begin()) / 2) / kRate;
}

int writeSheets(const fs::path& songs, const fs::path& grooves, const fs::path& folder) {
    const std::vector<std::string> columns{
        "ID",         "SongName",      "ArtistName",  "levelUnlock", "Midi",         "Mp3File", "MP3Preview",
        "Difficulty", "genre",         "SquareImage", "CoverImage",  "NoteTimeUnit", "Country", "multiDiff",
        "zrm_id_v3",  "ArtistGroupID", "SongType",    "PriceRuby",   "PriceCoin"};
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
        const int diamonds = entry.song.value("diamonds", 0), tokens = entry.song.value("tokens", 0);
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
            entry.song.at("group"),
            diamonds > 0 ? "RUBY"
            : tokens > 0 ? "COIN"
                         : "",
            diamonds > 0 ? std::to_string(diamonds) : "",
            tokens > 0 ? std::to_string(tokens) : ""};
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
    fmt::print("{:<24}{:>8}{:>8}{:>8}{:>8}{:>8}{:>10}{:>8}{:>8}{:>8}{:>10}{:>8}{:>9}\n", "song", "length", "tiles",
               "a sec.", "LUFS", "peak", "onset ms", "outro", "tune s", "dance s", "repeats %", "buried", "clash s");
    const auto time = [](double seconds) { return seconds == kNever ? "-" : fmt::format("{:.1f}", seconds); };
    int faults = 0;
    for (std::future<Measure>& future : measures) {
        const Measure m = future.get();
        const double outro = m.seconds - m.last;
        const std::pair<const char*, bool> bounds[] = {
            {"length", m.seconds >= 60 && m.seconds <= 100},
            {"LUFS", std::abs(m.loud + 14) < 1},
            {"peak", m.peak < 0.999},
            {"onset", std::abs(m.slips) <= 2},
            {"outro", outro < 5},
            {"tune", m.tune <= 4.5},
            {"dance", !m.isDance || m.dance <= 10},
            {"repeats", m.repeated < 40},
            {"buried", m.sections > 0 && m.buried == 0},
            {"clash", m.clashes < 5},
        };
        std::string wrong;
        for (const auto& [name, holds] : bounds) {
            if (!holds) wrong += fmt::format(" {}", name);
        }
        faults += !wrong.empty();
        fmt::print("{:<24}{:>8.1f}{:>8}{:>8.2f}{:>8.1f}{:>8.3f}{:>10.1f}{:>8.1f}{:>8}{:>8}{:>10}{:>8}{:>9.1f}{}{}\n",
                   m.name, m.seconds, m.notes, static_cast<double>(m.notes) / (m.last - m.first), m.loud, m.peak,
                   m.slips, outro, time(m.tune), time(m.dance), m.repeated, fmt::format("{}/{}", m.buried, m.sections),
                   m.clashes, wrong.empty() ? "" : "  !", wrong);
    }
    fmt::print("{} of {} out of bounds\n", faults, measures.size());
    return faults ? 1 : 0;
}

}  // namespace songsmith
