#pragma once
#include <mutex>

#include "engine/sound/Room.h"
#include "engine/sound/Take.h"

namespace engine {

// Adds up all takes into one stereo stream. Its clock is the sound clock, counted in frames: whoever renders says which
// stretch of it is wanted. Render runs on the thread of the output, everything else on the main thread.
//
// It is our own, and not a library's, because the game counts on three things at once that none gives: places exact
// right after a seek, starts exact to the sample however blocks fall, and the same sound rendered without a device.
class Mixer {
public:
    void Add(std::shared_ptr<Take> take);
    void Render(std::int64_t moment, float* stereo, int frames);
    void Tidy(std::int64_t moment);  // frees what is over, away from the thread of the output
    std::size_t Count();             // takes that sound or will

    std::atomic<float> volume = 1;

private:
    static constexpr int kBlock = 256;
    void RenderBlock(std::int64_t moment, float* stereo, int frames);
    void Limit(float* stereo, int frames, float highest);
    void MixIn(Take& take, std::int64_t moment, float* stereo, float* sent, int frames);
    static void Read(Take& take, std::int64_t moment, float* stereo, int frames);

    std::mutex door_;  // to the list only; held for moments
    std::vector<std::shared_ptr<Take>> takes_;
    std::vector<std::shared_ptr<Take>> mixing_;  // a copy for the block that is being mixed: the door stays open
    Room room_;
    float lastVolume_ = 1, limit_ = 1;
};

}  // namespace engine
