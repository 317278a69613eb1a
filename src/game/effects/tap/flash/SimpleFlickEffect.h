#pragma once
#include "engine/draw/SpriteRenderer.h"
#include "game/effects/tap/TapEffects.h"
#include "game/tiles/flick/FlickDirection.h"

namespace engine {
class Skeleton;
}  // namespace engine

namespace game {

// A copy of a flicked tile whose arrows fly off the way they point.
class SimpleFlickEffect : public GamePlayTapEffect {
public:
    engine::Ref<engine::SpriteRenderer> _spriteRenderer;
    engine::Ref<engine::Skeleton> _skeletonAnimation;
    float _whiteIntensity = 0, _overallAlpha = 1;  // for an animation to drive

    void SetUp(const TapEffectInput& data) override;
    void PlayEffect(float duration) override;
    void ResetState() override { Owner().SetActive(false); }
    DESCRIBED(SimpleFlickEffect, _spriteRenderer, _skeletonAnimation, _whiteIntensity, _overallAlpha)

private:
    engine::Routine Flash(float duration);
    FlickDirection _direction = FlickDirection::UP;
};

}  // namespace game
