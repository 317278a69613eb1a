#pragma once
#include "game/effects/tap/TapEffects.h"

namespace engine {
class Sprite;
}  // namespace engine

namespace game {

// The base of effects that are stretched over exactly one tile and differ by the judgement.
class ExplosionTileEffect : public GamePlayTapEffect {
public:
    engine::Ref<engine::Sprite> _tapSprite;  // the picture that the template is made for
    float _scaleMultiplier = 1;

    void SetUp(const TapEffectInput& data) override;
    DESCRIBED(ExplosionTileEffect, _tapSprite, _scaleMultiplier)

protected:
    virtual void SetupEffect(const OnTileHit_PointerDownArgs& args) = 0;
    HitPrecision _currentHitPrecision = HitPrecision::NONE;

private:
    void SetupTransform(const engine::Entity& tile);
};

}  // namespace game
