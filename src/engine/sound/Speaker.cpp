#include "engine/sound/Speaker.h"

#include "engine/base/Log.h"
#include "engine/sound/Take.h"

namespace engine {
namespace {
// So late after its beginning a frame may start a sound that is still heard in step with it.
constexpr double kFrameWork = 0.006 * kSoundRate;
constexpr double kFirstWait = 0.5;  // seconds, before a lost device is opened again

double RealSeconds() {
    return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count();
}
}  // namespace

Speaker::Speaker(Mixer& mixer) : mixer_(mixer) { Open(); }

// A lost device comes back by the driver that it had: another one would take the card away from a server that is just
// starting.
void Speaker::Open() {
    device_.reset();
    stream_.emplace(mixer_);
    device_.emplace(driver_);
    isOpen_ = false;
}

// Whether there is a device that sounds. Looks after it once a frame.
bool Speaker::Sounds(double now) {
    if (!device_->Gone()) return isOpen_;
    if (!lostAt_) {
        LogWarning("the sound device is gone");
        lostAt_ = now;
        opensAt_ = now + kFirstWait;
    }
    if (now >= opensAt_) {
        opensAt_ = now + (now - *lostAt_);  // the longer it is gone, the rarer
        Open();
    }
    return false;
}
bool Speaker::Beat(double soundTime) {
    // A frame may be slow to tell, never early: the greatest difference is the true one.
    beats_[beat_++ % beats_.size()] = soundTime - RealSeconds();
    ahead_ = *std::max_element(beats_.begin(), beats_.end());
    if (!isOpen_ && device_->Opened()) {
        isOpen_ = true;
        driver_ = device_->Driver();
        lostAt_.reset();
        SetPaused(false, soundTime);
    }
    if (driver_.empty() && device_->Gone()) {
        LogWarning("no sound device, so all is silent: " + device_->Error());
        return false;
    }
    if (!Sounds(soundTime)) stream_->Skip(std::llround(soundTime * kSoundRate));
    return true;
}
void Speaker::SetPaused(bool paused, double soundTime) {
    beats_.fill(soundTime - RealSeconds());
    ahead_ = beats_[0];
    stream_->Restart();
    if (paused || !isOpen_) return device_->Play(nullptr);
    device_->Play([this, behind = device_->Block() + kFrameWork](float* stereo, int frames) {
        stream_->Read((RealSeconds() + ahead_) * kSoundRate - behind, stereo, frames);
    });
}

}  // namespace engine
