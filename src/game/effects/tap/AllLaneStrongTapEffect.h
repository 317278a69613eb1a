#pragma once
#include "game/effects/tap/TapEffects.h"

namespace engine {
class Particles;
}  // namespace engine

namespace game {

// The burst that takes the place of a strong tile across all lanes.
class AllLaneStrongTapEffect : public GamePlayTapEffect {
public:
    engine::Ref<engine::Particles> _particleSystem;

    void SetUp(const TapEffectInput& data) override;
    void PlayEffect(float duration) override;
    void ResetState() override;
    DESCRIBED(AllLaneStrongTapEffect, _particleSystem)
};

}  // namespace game
