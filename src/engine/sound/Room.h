#pragma once
#include "engine/base/Prelude.h"

namespace engine {

// The one room in which sources may ring on: a reverb of eight delay lines that feed each other. It costs nothing once
// it has fallen silent. Used on the thread of the output.
class Room {
public:
    Room();
    // Adds to `stereo` what the room makes of `sent`.
    void Render(std::span<const float> sent, float* stereo);

private:
    static constexpr std::size_t kLines = 8;
    struct Line {
        std::vector<float> samples;
        std::size_t at = 0;
        float keeps = 0;  // of each round
        float dull = 0;   // the last value, without what the walls swallow
    };
    std::array<Line, kLines> lines_;
    std::size_t ringing_ = 0;  // frames until it is silent
};

}  // namespace engine
