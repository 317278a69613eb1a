#pragma once
#include "engine/base/math/Math.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Component.h"

namespace engine {
class Sprite;
class SpriteRenderer;
}  // namespace engine

namespace game {

// A figure under a lane that moves when a tile is hit there.
class ThemeCapybaraAnimDecor : public engine::Component {
public:
    engine::Ref<engine::SpriteRenderer> figure, _lightEffect;
    std::vector<engine::Ref<engine::Sprite>> frames;
    float frameRate = 8;
    float bounce = 1.2f;  // the scale that it reaches

    void Play();
    void SetLoop(bool loop);
    void Stop();
    void SetLightEffectColor(engine::Color color) const;
    DESCRIBED(ThemeCapybaraAnimDecor, figure, _lightEffect, frames, frameRate, bounce)

private:
    void OnCreated() override;
    void Rest();
    engine::Routine Flip();

    engine::Vec3 _originalScale{1};
    engine::Tween bounce_;
    engine::Started flipping_;
    bool loops_ = false;
};

}  // namespace game
