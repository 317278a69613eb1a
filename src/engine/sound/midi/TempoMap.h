#pragma once
#include <cstdint>
#include <span>
#include <vector>

namespace engine {

struct MidiEvent;

// Turns ticks into chart time.
class TempoMap {
public:
    struct Moment {
        float time = 0;            // seconds from tick 0
        float secondsPerTick = 0;  // at the tempo then in force; 0 before the first tempo
    };
    TempoMap(std::span<const MidiEvent> metaEvents, int division);
    Moment At(std::uint32_t tick) const;

private:
    struct Tempo {
        std::uint32_t tick;
        float secondsPerTick;
    };
    std::vector<Tempo> tempos_;
};

float GetSecondsPerPulse(std::uint32_t microsecondsPerQuarterNote, int pulsePerQuarterNote);

}  // namespace engine
