/*
 * Holds a MIDI file's texts and signatures as values of its own, filled by Read from a list of
 * meta events.
 */
#pragma once
#include <span>
#include <string>
#include <vector>

namespace engine {

struct MidiEvent;

// What a MIDI file says about itself.
struct MidiHeader {
    struct TimeSignature {
        // The denominator is the written number, such as 8, not its exponent.
        int numerator, denominator;
    };
    struct KeySignature {
        std::string key, scale;
    };
    std::vector<std::string> texts;
    std::string name, copyright;
    std::vector<TimeSignature> timeSignatures;
    std::vector<KeySignature> keySignatures;

    static MidiHeader Read(std::span<const MidiEvent> metaEvents);
};

}  // namespace engine
