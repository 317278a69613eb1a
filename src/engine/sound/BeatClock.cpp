#include "engine/sound/BeatClock.h"

#include <cmath>

#include "engine/sound/AudioSource.h"

namespace engine {

double BeatClock::Seconds() const {
    if (!source) return 0;
    const double place = source->Time();
    const bool began = source->Loop() && place < last_;  // again, since the last frame
    return looped_ + place + (began ? source->Length() : 0);
}

double BeatClock::Beat() const { return (Seconds() - static_cast<double>(firstBeat)) / SecondsOfBeat(); }

void BeatClock::Restart() {
    looped_ = 0;
    last_ = source ? source->Time() : 0;
    next_ = static_cast<int>(std::ceil(Beat()));
}

void BeatClock::OnFrame() {
    if (!source || !source->Playing()) return;
    const double place = source->Time();
    if (source->Loop() && place < last_) looped_ += source->Length();
    last_ = place;
    for (const double now = Beat(); next_ <= now;) beat(next_++);
}

}  // namespace engine
