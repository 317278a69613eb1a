#pragma once
#include "engine/base/math/Math.h"

namespace engine {
class Texture;
}

namespace game {

enum class ColorSampleType : int { Average, Dominant };
DESCRIBED_ENUM(ColorSampleType, Average, Dominant)

// How pixels are grouped in the search for a dominant colour, and how bright the winner may be.
struct DominantColorRules {
    int binCountPerHue = 16, binCountPerSatVal = 8;
    float hsvSimilarityThreshold = 0.1f;  // bins nearer than this are one cluster
    float minBrightnessThreshold = 0, maxBrightnessThreshold = 1;
    friend auto operator<=>(const DominantColorRules&, const DominantColorRules&) = default;
};

// One colour that stands for a picture. All of them look at a copy shrunk to `sampleSize`, so a large picture costs no
// more than a small one. Regions are in pixels from the lower left; one that has nothing to show gives clear black.
struct Texture2DExtensions {
    static engine::Color SampleAverageColor(const engine::Texture& source, glm::ivec2 sampleSize,
                                            engine::Rect sampleRegion, bool ignoreFullyTransparent = false);
    // The mean of the largest cluster of similar colours that is as bright as asked for, or else of the brightest one.
    static engine::Color SampleDominantColor(const engine::Texture& source, glm::ivec2 sampleSize,
                                             engine::Rect sampleRegion, const DominantColorRules& rules = {});
    // One opaque colour for the whole picture: the mean, or the most frequent exact colour.
    static engine::Color SampleColor(const engine::Texture& source, glm::ivec2 sampleSize,
                                     ColorSampleType sampleType = ColorSampleType::Average);
};

// The opaque colour of the same hue and saturation whose strongest channel is `value`.
engine::Color WithValue(engine::Color color, float value);

// Unused in the game.
struct ColorUtilities {
    static engine::Color HexToColor(const std::string& hex);  // magenta, and an error, for what is none
};

}  // namespace game
