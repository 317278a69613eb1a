#include "Instrument.h"

#include <algorithm>
#include <stdexcept>

#include <fmt/format.h>

#include "Synthesizer.h"

namespace songsmith {
namespace {

constexpr Instrument kInstruments[] = {
    {"piano", 0},
    {"bright-piano", 1},
    {"honky-tonk", 3},
    {"electric-piano", 4},
    {"harpsichord", 6},
    {"celesta", 8, 60},
    {"glockenspiel", 9, 65},
    {"music-box", 10, 60},
    {"vibraphone", 11},
    {"marimba", 12},
    {"xylophone", 13, 60},
    {"tubular-bells", 14},
    {"dulcimer", 15},
    {"organ", 16},
    {"accordion", 21},
    {"guitar", 24, 48},
    {"steel-guitar", 25, 48},
    {"clean-guitar", 27, 48},
    {"muted-guitar", 28, 48},
    {"overdrive", 29, 45},
    {"distortion", 30, 45},
    {"upright-bass", 32, 28},
    {"finger-bass", 33, 28},
    {"picked-bass", 34, 28},
    {"slap-bass", 36, 28},
    {"violin", 40, 60},
    {"viola", 41, 53},
    {"cello", 42, 41},
    {"contrabass", 43, 28},
    {"tremolo-strings", 44, 53},
    {"pizzicato", 45, 48},
    {"harp", 46, 48},
    {"timpani", 47, 36},
    {"strings", 48, 53},
    {"slow-strings", 49, 53},
    {"choir", 52, 55},
    {"trumpet", 56, 58},
    {"trombone", 57, 46},
    {"tuba", 58, 29},
    {"muted-trumpet", 59, 58},
    {"horns", 60, 50},
    {"brass", 61, 53},
    {"soprano-sax", 64, 60},
    {"alto-sax", 65, 55},
    {"baritone-sax", 67, 36},
    {"oboe", 68, 60},
    {"bassoon", 70, 36},
    {"clarinet", 71, 55},
    {"piccolo", 72, 72},
    {"flute", 73, 60},
    {"recorder", 74, 60},
    {"pan-flute", 75, 60},
    {"whistle", 78, 67},
    {"banjo", 105, 50},
    {"koto", 107, 48},
    {"kalimba", 108, 60},
    {"fiddle", 110, 55},
    {"drums", 0, 0, true},
    {"room-drums", 8, 0, true},
    {"power-drums", 16, 0, true},
    {"electronic-drums", 24, 0, true},
    {"808", 25, 0, true},
    {"jazz-drums", 32, 0, true},
    {"brushes", 40, 0, true},
    {"orchestra-drums", 48, 0, true},
    {"saw-lead", 0, 60, false, &patches::kSawLead},
    {"soft-lead", 0, 60, false, &patches::kSoftLead},
    {"supersaw", 0, 53, false, &patches::kSupersaw},
    {"pluck", 0, 60, false, &patches::kPluck},
    {"warm-pad", 0, 53, false, &patches::kWarmPad},
    {"sub-bass", 0, 28, false, &patches::kSubBass},
    {"saw-bass", 0, 28, false, &patches::kSawBass},
    {"reese", 0, 28, false, &patches::kReese},
    {"chip-lead", 0, 60, false, &patches::kChipLead},
    {"chip-pulse", 0, 60, false, &patches::kChipPulse},
    {"chip-bass", 0, 36, false, &patches::kChipBass},
};

}  // namespace

const Instrument& instrument(std::string_view name) {
    const auto* found = std::ranges::find(kInstruments, name, &Instrument::name);
    if (found == std::end(kInstruments)) throw std::invalid_argument(fmt::format("there is no instrument '{}'", name));
    return *found;
}

}  // namespace songsmith
