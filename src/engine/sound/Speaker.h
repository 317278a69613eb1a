#pragma once
#include <future>

#include "engine/base/Prelude.h"

namespace engine {

class Mixer;

// The sound device. It asks for blocks when it likes; this keeps what it gets a constant time behind the frames, so
// that a sound is heard as long after its frame as every other, wherever in a block it falls.
//
// It is opened beside the frames, as a server that does not answer can take seconds, and again when it was lost: when
// its server was started anew, say. Meanwhile all is silent, and every position is right.
class Speaker {
public:
    explicit Speaker(Mixer& mixer);
    ~Speaker();
    Speaker(const Speaker&) = delete;
    Speaker& operator=(const Speaker&) = delete;

    // Told the sound clock at the beginning of a frame. False when the machine has no sound device.
    bool Beat(double soundTime);
    void SetPaused(bool paused, double soundTime);
    std::int64_t Head() const { return head_; }  // on the sound clock, what is handed out next

private:
    void Open();
    void OpenDevice();  // throws when there is none
    void CloseDevice();
    bool Sounds(double now);
    void Fill(float* stereo, int frames);
    void Follow(int frames);

    Mixer& mixer_;
    std::future<void> opening_;  // while it is valid, the device is that thread's alone
    std::uint32_t device_ = 0;
    std::string driver_;              // by which it was opened; empty until then
    std::optional<double> lostAt_;    // on the sound clock
    double opensAt_ = 0;              // the next time, while it is lost
    double behindFrame_ = 0;          // in frames of the output
    std::array<double, 16> beats_{};  // of the last frames: sound clock minus real clock
    std::size_t beat_ = 0;
    std::atomic<double> ahead_ = 0;  // sound clock minus real clock
    std::atomic<bool> restart_ = true;
    std::atomic<std::int64_t> head_ = 0;
    bool isSteady_ = false;  // a new device first fills its buffer at once: with silence, or the song would run ahead
    std::array<double, 64> behind_{};  // its due place, at the last blocks, in frames
    std::size_t asked_ = 0;
    int astray_ = 0;  // for how many frames it has been far off
};

}  // namespace engine
