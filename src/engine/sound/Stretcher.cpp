#include "engine/sound/Stretcher.h"

#include <SoundTouch.h>

#include "engine/sound/Take.h"

namespace engine {
namespace {
// The sound is cut into pieces this long, laid closer together or further apart where they fit best. Shorter ones keep
// beats nearer to their place, longer ones are kinder to deep notes.
constexpr int kPiece = 40, kSearch = 15, kOverlap = 8;  // milliseconds
}  // namespace

Stretcher::Stretcher(const Samples& samples, double speed, bool loop)
    : samples_(samples), speed_(speed), loop_(loop), touch_(std::make_unique<soundtouch::SoundTouch>()) {
    touch_->setChannels(2);
    touch_->setSampleRate(static_cast<unsigned>(samples.Rate()));
    touch_->setRate(static_cast<double>(samples.Rate()) / kSoundRate);
    touch_->setTempo(speed);
    touch_->setSetting(SETTING_SEQUENCE_MS, kPiece);
    touch_->setSetting(SETTING_SEEKWINDOW_MS, kSearch);
    touch_->setSetting(SETTING_OVERLAP_MS, kOverlap);
    touch_->setSetting(SETTING_USE_QUICKSEEK, 1);
}
Stretcher::~Stretcher() = default;

void Stretcher::Restart(double place) {
    touch_->clear();
    // Within a piece the sound runs at its own speed, so only the middle of each is in its place.
    next_ = std::llround(place + (speed_ - 1) * kPiece / 2000.0 * samples_.Rate());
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
