#include "engine/sound/Stretcher.h"

#include <SoundTouch.h>

#include "engine/sound/Take.h"

namespace engine {

Stretcher::Stretcher(const Samples& samples, double speed, bool loop)
    : samples_(samples), loop_(loop), touch_(std::make_unique<soundtouch::SoundTouch>()) {
    touch_->setChannels(2);
    touch_->setSampleRate(static_cast<unsigned>(samples.Rate()));
    touch_->setRate(static_cast<double>(samples.Rate()) / kSoundRate);
    touch_->setTempo(speed);
    touch_->setSetting(SETTING_USE_QUICKSEEK, 1);
}
Stretcher::~Stretcher() = default;

void Stretcher::Restart(double place) {
    touch_->clear();
    next_ = std::llround(place);
}

void Stretcher::Read(float* stereo, int frames) {
    while (frames > 0) {
        const int got = static_cast<int>(touch_->receiveSamples(stereo, static_cast<unsigned>(frames)));
        stereo += got * 2;
        frames -= got;
        if (got > 0) continue;
        float chunk[512 * 2];
        samples_.ReadStereo(next_, 512, loop_, chunk);
        touch_->putSamples(chunk, 512);
        next_ += 512;
    }
}

}  // namespace engine
