#pragma once

#include <filesystem>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "Harmony.h"
#include "Tune.h"

namespace songsmith {

// An accompaniment figure: which tones of the chord of the moment sound when.
struct Pattern {
    struct Step {
        Ticks start, length;
        std::string figures;  // "x" = the whole chord
        float accent;
    };
    std::vector<Step> steps;
    Ticks length = 0;
    float sounding = 0.95f;
};

// A bar or more of drums; pitches are General MIDI percussion keys.
struct Beat {
    std::vector<Note> hits;
    Ticks length = 0;
};

struct Part {
    std::string name, instrument;
    float gain = 0;     // loudness against the other parts, dB
    float pan = 0;      // -100 left .. 100 right
    float room = 25;    // share sent to the hall, %
    float echo = 0;     // share sent to the echo, %
    float wide = 30;    // stereo spread, %; basses and drums have none
    float duck = 0;     // how far the kick drum pushes it down, %
    float lowpass = 0;  // Hz, 0 = open
    int octave = 0;
};

struct Play {
    std::string what;  // a tune, a pattern, a beat, "held", "roots" or "." for a silent bar
    int times = 1;
    int transpose = 0;
};

struct Line {
    std::vector<Play> plays;
    float level = 0;  // added to the section's
};

struct Ramp {
    float from, to;
};

struct Section {
    std::string name;
    int place = 0;  // line in the file
    Harmony harmony;
    std::map<std::string, Line> lines;
    std::vector<std::string> tiles;  // parts that the tiles follow, the most important first
    bool doubles = false;            // pairs of tiles on the first beat of a bar
    int mood = 0;
    Ticks spacing = 0;  // at least this far between tiles; 0: as the chart says
    Ramp level{0.6f, 0.6f};
    std::optional<Ramp> tempo;
};

struct Chart {
    std::string name;  // "" = the song's main chart
    Ticks tile = kQuarter / 2;
    Ticks hold = 0;   // notes of at least this length are held
    Ticks apart = 0;  // tiles follow each other no faster than this
};

struct Score {
    std::string id;
    float tempo = 100;
    int sharps = 0;
    Ticks bar = kWhole;
    float swing = 0.5f;       // where the second eighth of a beat falls
    bool movingLine = false;  // the older chart format, in which the perfect line moves
    std::vector<Chart> charts;
    std::vector<Part> parts;
    std::map<std::string, Tune> tunes;
    std::map<std::string, Pattern> patterns;
    std::map<std::string, Beat> beats;
    std::map<std::string, Harmony> harmonies;
    std::map<std::string, Section> sections;
    std::vector<std::string> form;
};

// Cuts off a remark, which begins with a "#" that begins a word. In "F#m" it is a sharp.
std::string withoutRemark(std::string line);

// Reads `grooves` (patterns and beats that songs share), then the song. Throws ScoreError.
Score readScore(const std::filesystem::path& song, const std::filesystem::path& grooves);

}  // namespace songsmith
