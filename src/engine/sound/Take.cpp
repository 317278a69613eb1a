#include "engine/sound/Take.h"

#include "engine/sound/Stretcher.h"

namespace engine {

Take::Take() = default;
Take::~Take() = default;

double Take::PlaceAt(std::int64_t moment) const {
    const std::int64_t played = std::max<std::int64_t>(0, moment - start);
    const double place = from + static_cast<double>(played) * step;
    const auto length = static_cast<double>(samples->Frames());
    return loop ? std::fmod(place, length) : std::min(place, length);
}
bool Take::Over(std::int64_t moment) const {
    const std::int64_t last = end.load(std::memory_order_relaxed);
    const bool ended = last != kNever && (moment >= last + kFade || last <= start);  // maybe before it began
    return ended || RanOut(moment);
}

void Take::ReadUntil(std::int64_t moment, std::span<float> stereo) const {
    const auto frames = static_cast<std::int64_t>(stereo.size() / 2);
    const std::int64_t silent = std::clamp<std::int64_t>(start - (moment - frames), 0, frames);
    std::fill_n(stereo.begin(), silent * 2, 0.0f);
    const double own = keepPitch ? static_cast<double>(samples->Rate()) / kSoundRate : step;
    const double place = from + static_cast<double>(moment - start) * step - static_cast<double>(frames - silent) * own;
    samples->ReadStereo(place, own, loop, stereo.data() + silent * 2, static_cast<int>(frames - silent));
}

}  // namespace engine
