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
    return (last != kNever && moment >= last + kFade) || RanOut(moment);
}

}  // namespace engine
