#pragma once
#include "engine/base/math/Math.h"
#include "engine/motion/Tween.h"
#include "game/ui/TovHelpers.h"

namespace engine {
class SpriteRenderer;
}  // namespace engine

namespace game {

// A bar of light that shoots up one lane, with a thin border at either edge.
class LaneTapEffect : public engine::Component {
public:
    engine::Ref<engine::SpriteRenderer> _mainSpriteRenderer;
    engine::Ref<engine::Entity> _leftBorder, _rightBorder;
    float _scaleXBorder = 0.07f, _opacityBorder = 0.5f;
    float _timeEffect = 0.1f;  // seconds

    void PlayEffect();
    void StopEffect();
    void SetPosition(engine::Vec3 position) const { Owner().SetPosition(position); }
    void SetYPosition(float y) const;
    void SetSize(float sizeX) const;
    DESCRIBED(LaneTapEffect, _mainSpriteRenderer, _leftBorder, _rightBorder, _scaleXBorder, _opacityBorder, _timeEffect)

private:
    void OnCreated() override { Light(0); }
    engine::Tween LightTo(float level);
    void Light(float level);
    float level_ = 0;  // all six values go together, from 0 to 1
};

}  // namespace game
