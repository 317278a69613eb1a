#pragma once
#include "engine/base/Prelude.h"

namespace engine {

class Mixer;

// The sound device. It asks for blocks when it likes; this keeps what it gets a constant time behind the frames, so
// that a sound is heard as long after its frame as every other, wherever in a block it falls.
class Speaker {
public:
    static std::unique_ptr<Speaker> Open(Mixer& mixer, std::string& error);
    ~Speaker();
    void Beat(double soundTime);  // the sound clock at the beginning of a frame
    void SetPaused(bool paused, double soundTime);
    std::int64_t Head() const { return head_; }  // on the sound clock, what is handed out next

private:
    explicit Speaker(Mixer& mixer) : mixer_(mixer) {}
    void Fill(float* stereo, int frames);
    void Follow(int frames);

    Mixer& mixer_;
    std::uint32_t device_ = 0;
    std::array<double, 16> beats_{};  // of the last frames: sound clock minus real clock
    std::size_t beat_ = 0;
    std::atomic<double> ahead_ = 0;  // sound clock minus real clock
    std::atomic<bool> restart_ = true;
    std::atomic<std::int64_t> head_ = 0;
    std::array<double, 64> behind_{};  // its due place, at the last blocks, in frames
    std::size_t asked_ = 0;
    int astray_ = 0;  // for how many frames it has been far off
};

}  // namespace engine
