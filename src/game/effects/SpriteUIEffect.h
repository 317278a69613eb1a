#pragma once
#include "engine/base/math/Math.h"
#include "engine/scene/Component.h"

namespace game {

struct SpriteUIEffectPreset {
    engine::Color gradationColor1, gradationColor2;
    DESCRIBED(SpriteUIEffectPreset, gradationColor1, gradationColor2)
};

// Colours the sprite beside it from left to right. The sprite has the material shaders/SpriteUIEffect.
class SpriteUIEffect : public engine::Component {
public:
    engine::Color gradationColor1, gradationColor2;

    void LoadPreset(const SpriteUIEffectPreset& preset) {
        SetGradation(preset.gradationColor1, preset.gradationColor2);
    }
    void SetGradation(engine::Color left, engine::Color right);

    DESCRIBED(SpriteUIEffect, gradationColor1, gradationColor2)

private:
    void OnCreated() override { SetGradation(gradationColor1, gradationColor2); }
};

}  // namespace game
