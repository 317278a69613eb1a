#include "Score.h"

#include <algorithm>
#include <charconv>
#include <fstream>
#include <functional>
#include <sstream>

#include <fmt/format.h>

namespace songsmith {
namespace {

using Words = std::vector<std::string>;

const std::map<std::string_view, int> kDrums = {
    {"kick", 36},   {"rim", 37},       {"snare", 38},    {"clap", 39},       {"snare2", 40}, {"tom3", 43},
    {"hat", 42},    {"pedal", 44},     {"tom2", 47},     {"open", 46},       {"crash", 57},  {"tom1", 50},
    {"ride", 51},   {"china", 52},     {"bell", 53},     {"tambourine", 54}, {"splash", 55}, {"cowbell", 56},
    {"bongo", 60},  {"conga", 63},     {"conga2", 64},   {"timbale", 65},    {"cabasa", 69}, {"shaker", 70},
    {"claves", 75}, {"woodblock", 76}, {"triangle", 81}, {"castanets", 85},
};

const std::map<std::string_view, float> kLevels = {{"ppp", 0.3f}, {"pp", 0.38f}, {"p", 0.46f},  {"mp", 0.54f},
                                                   {"mf", 0.62f}, {"f", 0.72f},  {"ff", 0.82f}, {"fff", 0.92f}};

// A line at the margin with the indented lines below it.
struct Statement {
    int place;
    Words words;
    std::vector<std::pair<int, std::string>> block;
};

Words split(const std::string& text) {
    std::istringstream in(text);
    Words words;
    for (std::string word; in >> word;) words.push_back(word);
    return words;
}

float toNumber(std::string_view word) {
    float value = 0;
    if (word.starts_with('+')) word.remove_prefix(1);
    const auto [end, error] = std::from_chars(word.data(), word.data() + word.size(), value);
    if (error != std::errc{} || end != word.data() + word.size()) {
        throw std::invalid_argument(fmt::format("'{}' is no number", word));
    }
    return value;
}

// "1/8", "3/16", "1"
Ticks toLength(std::string_view word) {
    const size_t slash = word.find('/');
    const float below = slash == std::string_view::npos ? 1 : toNumber(word.substr(slash + 1));
    return static_cast<Ticks>(static_cast<float>(kWhole) * toNumber(word.substr(0, slash)) / below);
}

Ramp toRamp(const std::string& word, const std::function<float(std::string_view)>& value) {
    const size_t turn = word.find('>');
    const std::string_view all = word;
    return {value(all.substr(0, turn)), value(turn == std::string::npos ? all : all.substr(turn + 1))};
}

float toLevel(std::string_view word) {
    const auto found = kLevels.find(word);
    if (found == kLevels.end()) throw std::invalid_argument(fmt::format("'{}' is no level (pp .. ff)", word));
    return found->second;
}

int toSharps(std::string_view key) {
    const bool minor = key.ends_with('m');
    if (minor) key.remove_suffix(1);
    const int pitch = readChord(key).root + (minor ? 3 : 0);
    const int sharps = pitch * 7 % 12;  // steps along the circle of fifths
    return sharps > 6 ? sharps - 12 : sharps;
}

class Reader {
public:
    void read(const std::filesystem::path& file) {
        for (const Statement& statement : statements(file)) {
            try {
                obey(statement);
            } catch (const std::invalid_argument& fault) {
                throw ScoreError(fmt::format("{}:{}: {}", file.string(), place_, fault.what()));
            }
        }
    }
    Score score;

private:
    static std::vector<Statement> statements(const std::filesystem::path& file) {
        std::ifstream in(file);
        if (!in) throw ScoreError(fmt::format("{}: cannot be read", file.string()));
        std::vector<Statement> all;
        int place = 0;
        for (std::string line; std::getline(in, line);) {
            ++place;
            line = withoutRemark(std::move(line));
            const size_t first = line.find_first_not_of(" \t\r");
            if (first == std::string::npos) continue;
            if (first == 0) all.push_back({place, split(line), {}});
            else if (!all.empty()) all.back().block.emplace_back(place, line.substr(first));
        }
        return all;
    }

    void obey(const Statement& s) {
        place_ = s.place;
        const std::string& verb = s.words[0];
        const auto word = [&](size_t i) -> const std::string& {
            if (i >= s.words.size()) throw std::invalid_argument(fmt::format("'{}' needs more", verb));
            return s.words[i];
        };
        if (verb == "tempo") score.tempo = toNumber(word(1));
        else if (verb == "key") score.sharps = toSharps(word(1));
        else if (verb == "meter") score.bar = toLength(word(1));
        else if (verb == "swing") score.swing = toNumber(word(1)) / 100;
        else if (verb == "moving-line") score.movingLine = true;
        else if (verb == "chart") readChart(s.words);
        else if (verb == "band") readBand(s);
        else if (verb == "tune") {
            score.tunes[word(1)] = readTune(joined(s), toLength(word(2)), score.bar, score.sharps);
        } else if (verb == "chords") score.harmonies[word(1)] = readHarmony(joined(s), score.bar);
        else if (verb == "pattern") score.patterns[word(1)] = readPattern(s);
        else if (verb == "beat") score.beats[word(1)] = readBeat(s);
        else if (verb == "section") score.sections[word(1)] = readSection(s);
        else if (verb == "form") {
            for (const std::string& name : split(joined(s))) {
                if (!score.sections.contains(name)) throw std::invalid_argument("there is no section " + name);
                score.form.push_back(name);
            }
        } else throw std::invalid_argument(fmt::format("'{}' means nothing here", verb));
    }

    static std::string joined(const Statement& s) {
        std::string text;
        for (const auto& [place, line] : s.block) text += line + ' ';
        return text;
    }

    // chart [NAME] TILE [hold LENGTH] [apart LENGTH]
    void readChart(const Words& words) {
        Chart chart;
        size_t i = 1;
        if (i < words.size() && !std::isdigit(words[i][0])) chart.name = words[i++];
        if (i < words.size()) chart.tile = toLength(words[i++]);
        chart.hold = 3 * chart.tile;
        chart.apart = chart.tile;
        for (; i + 1 < words.size(); i += 2) {
            if (words[i] == "hold") chart.hold = toLength(words[i + 1]);
            else if (words[i] == "apart") chart.apart = toLength(words[i + 1]);
            else throw std::invalid_argument("a chart has no " + words[i]);
        }
        score.charts.push_back(chart);
    }

    void readBand(const Statement& s) {
        static const std::map<std::string_view, float Part::*> kSettings = {
            {"gain", &Part::gain}, {"pan", &Part::pan},   {"room", &Part::room},      {"echo", &Part::echo},
            {"wide", &Part::wide}, {"duck", &Part::duck}, {"lowpass", &Part::lowpass}};
        for (const auto& [place, line] : s.block) {
            place_ = place;
            const Words words = split(line);
            if (words.size() < 2) throw std::invalid_argument("a part needs a name and an instrument");
            Part part{words[0], words[1]};
            for (size_t i = 2; i + 1 < words.size(); i += 2) {
                if (words[i] == "octave") {
                    part.octave = static_cast<int>(toNumber(words[i + 1]));
                    continue;
                }
                const auto setting = kSettings.find(words[i]);
                if (setting == kSettings.end()) throw std::invalid_argument("a part has no " + words[i]);
                part.*setting->second = toNumber(words[i + 1]);
            }
            score.parts.push_back(part);
        }
    }

    // Steps of one length: figures, "." silence, "_" holds on, "!" loud, "?" soft
    Pattern readPattern(const Statement& s) const {
        const Ticks unit = toLength(s.words.at(2));
        Pattern pattern;
        if (s.words.size() > 3 && s.words[3] == "short") pattern.sounding = 0.4f;
        for (const std::string& word : split(joined(s))) {
            if (word == "|") continue;
            if (word == "_" && !pattern.steps.empty()) {
                pattern.steps.back().length += unit;
            } else if (word != ".") {
                std::string figures = word;
                float accent = 0;
                if (figures.ends_with('!')) accent = 0.12f;
                if (figures.ends_with('?')) accent = -0.12f;
                if (accent != 0) figures.pop_back();
                pattern.steps.push_back({pattern.length, unit, figures, accent});
            }
            pattern.length += unit;
        }
        return pattern;
    }

    // One row a drum: "x" hit, "X" loud, "o" soft, "." silence
    Beat readBeat(const Statement& s) {
        const Ticks unit = toLength(s.words.at(2));
        Beat beat;
        for (const auto& [place, line] : s.block) {
            place_ = place;
            const Words words = split(line);
            const auto drum = kDrums.find(words[0]);
            if (drum == kDrums.end()) throw std::invalid_argument("there is no drum called " + words[0]);
            Ticks now = 0;
            for (size_t i = 1; i < words.size(); ++i) {
                for (char c : words[i]) {
                    if (c == '|') continue;
                    if (c != '.') {
                        Note hit{now, unit, drum->second};
                        hit.accent = c == 'X' ? 0.14f : c == 'o' ? -0.2f : 0;
                        beat.hits.push_back(hit);
                    }
                    now += unit;
                }
            }
            if (beat.length && now != beat.length) throw std::invalid_argument("this drum's row has another length");
            beat.length = now;
        }
        return beat;
    }

    // section NAME [like OTHER]
    Section readSection(const Statement& s) {
        Section section;
        if (s.words.size() > 3 && s.words[2] == "like") section = score.sections.at(s.words[3]);
        section.name = s.words[1];
        section.place = s.place;
        for (const auto& [place, line] : s.block) {
            place_ = place;
            readSectionLine(section, split(line));
        }
        if (section.harmony.changes.empty()) throw std::invalid_argument("a section needs chords");
        return section;
    }

    void readSectionLine(Section& section, const Words& words) {
        const std::string& verb = words[0];
        if (words.size() < 2) throw std::invalid_argument(fmt::format("'{}' needs more", verb));
        if (verb == "chords") {
            section.harmony = {};
            for (size_t i = 1; i < words.size(); ++i) append(section.harmony, words[i]);
        } else if (verb == "mood") {
            section.mood = static_cast<int>(toNumber(words[1]));
        } else if (verb == "level") {
            section.level = toRamp(words[1], toLevel);
        } else if (verb == "tempo") {
            section.tempo = toRamp(words[1], toNumber);
        } else if (verb == "tiles") {
            section.tiles.clear();
            section.doubles = false;
            section.spacing = 0;
            for (size_t i = 1; i < words.size(); ++i) {
                if (words[i] == "doubles") section.doubles = true;
                else if (std::isdigit(words[i][0])) section.spacing = toLength(words[i]);
                else section.tiles.push_back(words[i]);
            }
        } else {
            if (std::ranges::find(score.parts, verb, &Part::name) == score.parts.end()) {
                throw std::invalid_argument("the band has no " + verb);
            }
            section.lines[verb] = readLine(words);
        }
    }

    void append(Harmony& harmony, const std::string& name) const {
        const auto more = score.harmonies.find(name);
        if (more == score.harmonies.end()) throw std::invalid_argument("there are no chords called " + name);
        for (Harmony::Change change : more->second.changes) {
            change.start += harmony.length;
            harmony.changes.push_back(change);
        }
        harmony.length += more->second.length;
    }

    // PART what*times what +12 mf ...   "-" silences a part of the section this one is like
    Line readLine(const Words& words) const {
        Line line;
        for (size_t i = 1; i < words.size(); ++i) {
            const std::string& word = words[i];
            if (word == "-") return {};
            if ((word[0] == '+' || word[0] == '-') && !line.plays.empty()) {
                line.plays.back().transpose = static_cast<int>(toNumber(word));
            } else if (kLevels.contains(word)) {
                line.level = toLevel(word) - toLevel("mf");
            } else {
                const size_t star = word.find('*');
                Play play{word.substr(0, star)};
                if (star != std::string::npos) play.times = static_cast<int>(toNumber(word.substr(star + 1)));
                if (play.what != "." && play.what != "held" && play.what != "roots" &&
                    !score.tunes.contains(play.what) && !score.patterns.contains(play.what) &&
                    !score.beats.contains(play.what)) {
                    throw std::invalid_argument("there is no tune, pattern or beat called " + play.what);
                }
                line.plays.push_back(play);
            }
        }
        return line;
    }

    int place_ = 0;
};

}  // namespace

std::string withoutRemark(std::string line) {
    for (size_t mark = line.find('#'); mark != std::string::npos; mark = line.find('#', mark + 1)) {
        if (mark == 0 || std::isspace(static_cast<unsigned char>(line[mark - 1]))) line.resize(mark);
    }
    return line;
}

Score readScore(const std::filesystem::path& song, const std::filesystem::path& grooves) {
    Reader reader;
    reader.read(grooves);
    reader.read(song);
    reader.score.id = song.stem().string();
    if (reader.score.form.empty()) throw ScoreError(song.string() + ": the song has no form");
    if (reader.score.charts.empty()) throw ScoreError(song.string() + ": the song has no chart");
    return std::move(reader.score);
}

}  // namespace songsmith
