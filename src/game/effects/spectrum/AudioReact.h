#pragma once
#include "engine/scene/Component.h"

namespace engine {
class AudioSource;
class Particles;
}  // namespace engine

namespace game {

// Makes the particles beside it pulse with a power: their alpha, size and speed follow it.
class AudioReact : public engine::Component {
public:
    bool AlphaReact = true, SpeedReact = true, ScaleReact = false;
    float AlphaBoost = 2, SpeedBoost = 100, ScaleBoost = 2;
    float pMinScale = 0.1f, pMaxScale = 4;

    void UpdatePower(float s);
    DESCRIBED(AudioReact, AlphaReact, SpeedReact, ScaleReact, AlphaBoost, SpeedBoost, ScaleBoost, pMinScale, pMaxScale)

private:
    void OnFirstFrame() override;
    engine::Ref<engine::Particles> system;
    float cAlpha = 1, cSpeed = 1, speedTemp = 0;
};

// The spectrum of an audio source, for components beside it that react to single bands.
class SpectrumSource : public engine::Component {
public:
    engine::Ref<engine::AudioSource> audioSource;

    std::span<const float> Spectrum();  // read at most once a frame
    DESCRIBED(SpectrumSource, audioSource)

private:
    std::array<float, 256> bins_{};
    std::uint64_t readInFrame_ = 0;
};

// Hands the song of the play to the spectrum source beside it.
class SpectrumSourceController : public engine::Component {
public:
    DESCRIBED(SpectrumSourceController)

private:
    void OnFirstFrame() override;
};

}  // namespace game
