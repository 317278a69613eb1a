#pragma once
#include "game/effects/tap/TapEffects.h"

namespace engine {
class Particles;
}  // namespace engine

namespace game {

// The sparkle of a collected note. It is over when its particles are.
class CollectTapEffect : public GamePlayTapEffect {
public:
    engine::Ref<engine::Particles> _particleSystem;

    void SetUp(const TapEffectInput& data) override;
    void PlayEffect(float) override { Start(Sparkle()); }
    void ResetState() override;
    DESCRIBED(CollectTapEffect, _particleSystem)

private:
    engine::Routine Sparkle();
};

}  // namespace game
