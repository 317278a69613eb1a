#pragma once
#include "engine/base/math/Math.h"

namespace engine {
class Texture;
}

namespace game {

enum class SampleMode : std::uint8_t { Average, Dominant };

struct Texture2DExtensions {
    // The colour of a picture that is shrunk to `size` by `size`: the mean, or the most frequent one (of equally
    // frequent ones the brightest).
    static engine::Color SampleColor(const engine::Texture& texture, int size, SampleMode mode);
};

// The opaque colour of the same hue and saturation whose strongest channel is `value`.
engine::Color WithValue(engine::Color color, float value);

}  // namespace game
