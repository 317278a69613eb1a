#include "engine/sound/midi/TempoMap.h"

#include <algorithm>
#include <ranges>

#include "engine/sound/midi/MidiFile.h"

namespace engine {

float GetSecondsPerPulse(std::uint32_t microsecondsPerQuarterNote, int pulsePerQuarterNote) {
    return static_cast<float>(microsecondsPerQuarterNote) / 1'000'000.0f / static_cast<float>(pulsePerQuarterNote);
}

TempoMap::TempoMap(std::span<const MidiEvent> metaEvents, int division) {
    for (const MidiEvent& event : metaEvents)
        if (event.kind == MidiEventKind::Tempo)
            tempos_.push_back({event.tick, GetSecondsPerPulse(event.MicrosecondsPerQuarterNote(), division)});
    // Tempos may stand in several tracks; of two at one tick the later one counts.
    std::ranges::stable_sort(tempos_, {}, &Tempo::tick);
}

TempoMap::Moment TempoMap::At(std::uint32_t tick) const {
    Moment moment;
    auto inForce = std::ranges::upper_bound(tempos_, tick, {}, &Tempo::tick);
    if (inForce != tempos_.begin()) moment.secondsPerTick = std::prev(inForce)->secondsPerTick;
    // Summed from the last tempo back to the first: the order decides the last bit.
    std::uint32_t end = tick;
    for (const Tempo& tempo : std::ranges::subrange(tempos_.begin(), inForce) | std::views::reverse) {
        moment.time += tempo.secondsPerTick * static_cast<float>(end - tempo.tick);
        end = tempo.tick;
    }
    return moment;
}

}  // namespace engine
