#pragma once
#include "engine/ui/Graphic.h"

namespace game {

// Lets the letters beside it rise and fall in a wave, and a gradient run through them.
class AnimatedWaveGradientText : public engine::GraphicEffect {
public:
    float waveAmplitude = 8, waveFrequency = 0.02f, waveSpeed = 2;
    engine::Color colorA{0, 1, 1, 1}, colorB{1, 0, 1, 1};
    float gradientSpeed = 1.5f, gradientFrequency = 0.5f;

    void Change(std::vector<engine::Vertex>& corners, const engine::Graphic& of) const override;
    DESCRIBED(AnimatedWaveGradientText, waveAmplitude, waveFrequency, waveSpeed, colorA, colorB, gradientSpeed,
              gradientFrequency)
};

}  // namespace game
