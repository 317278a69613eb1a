#include "engine/time/PicturePace.h"

namespace engine {

static constexpr double kSlower = 1.001;  // than the display: every thousandth picture stands twice

void PicturePace::Keep(int rate) {
    if (std::exchange(rate_, rate) == rate) return;
    length_ = Seconds(kSlower / rate);
    held_ = 0;
}

// Waits end a little late, which must not add up. But pictures that soon follow each other would queue.
void PicturePace::Begin(Instant now) { due_ = std::max(due_, now - length_ / 10) + length_; }

void PicturePace::End(Instant now) {
    constexpr int kMeasured = 64;
    if (now < due_ - length_ / 10) {
        held_ = 0;
        hasDrained_ = false;
        return;
    }
    // After a hitch, one that began at once would queue behind the late one, and so would all that follow.
    const bool hasHitched = held_ == 0 && now > due_ + length_ / 4;
    due_ = hasHitched ? now + length_ : std::min(due_, now);
    if (held_++ == 0) heldSince_ = now;
    if (held_ <= kMeasured) return;
    // The system tells whole numbers: 60 for 59.8. At that rate pictures queue until each waits for a refresh, and then
    // refreshes can be measured.
    const Seconds refresh = (now - heldSince_) / kMeasured;
    held_ = 0;
    if (std::abs(refresh.count() * rate_ - 1) > 0.01) return;  // it is the game that is slow
    length_ = refresh * kSlower;
    if (!std::exchange(hasDrained_, true)) due_ = now + 2 * length_;  // a driver without a queue goes on waiting
}

}  // namespace engine
