#pragma once
#include "engine/base/Prelude.h"

namespace soundtouch {
class SoundTouch;
}

namespace engine {

class Samples;

// Plays samples faster or slower at their own pitch.
class Stretcher {
public:
    Stretcher(const Samples& samples, double speed, bool loop);
    ~Stretcher();
    void Restart(double place);            // in frames of the samples
    void Read(float* stereo, int frames);  // in frames of the output

private:
    const Samples& samples_;
    const double speed_;
    const bool loop_;
    std::int64_t next_ = 0;  // the next frame of the samples to hand to the library
    std::unique_ptr<soundtouch::SoundTouch> touch_;
};

}  // namespace engine
