#pragma once
#include "engine/sound/SoundDevice.h"
#include "engine/sound/SyncedStream.h"

namespace engine {

// Hands the mixer's sound to the device, so that a sound is heard as long after its frame as every other.
//
// The device is opened beside the frames, as a server that does not answer can take seconds, and again when it was
// lost: when its server was started anew, say. Meanwhile all is silent, and every position is right.
class Speaker {
public:
    explicit Speaker(Mixer& mixer);

    // Told the sound clock at the beginning of a frame. False when the machine has no sound device.
    bool Beat(double soundTime);
    void SetPaused(bool paused, double soundTime);
    std::int64_t Head() const { return stream_->Head(); }  // on the sound clock, what is mixed next

private:
    void Open();
    bool Sounds(double now);

    Mixer& mixer_;
    std::array<double, 16> beats_{};  // of the last frames: sound clock minus real clock
    std::size_t beat_ = 0;
    std::atomic<double> ahead_ = 0;  // the same, as far as known
    std::string driver_;             // of the device; empty until one was open
    bool isOpen_ = false;
    std::optional<double> lostAt_;        // on the sound clock
    double opensAt_ = 0;                  // the next time, while it is lost
    std::optional<SyncedStream> stream_;  // one for each device
    std::optional<SoundDevice> device_;
};

}  // namespace engine
