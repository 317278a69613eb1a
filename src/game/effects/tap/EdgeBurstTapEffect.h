#pragma once
#include "game/effects/tap/TapEffects.h"

namespace engine {
class Particles;
}  // namespace engine

namespace game {

// Two bursts, at the upper and the lower edge of a tile. They last real seconds, whatever the game's time does.
class EdgeBurstTapEffect : public GamePlayTapEffect {
public:
    engine::Ref<engine::Entity> _topEffect, _bottomEffect;
    std::vector<engine::Ref<engine::Particles>> _particleSystems;

    void SetUp(const TapEffectInput& data) override;
    void PlayEffect(float duration) override;
    void ResetState() override;
    DESCRIBED(EdgeBurstTapEffect, _topEffect, _bottomEffect, _particleSystems)

protected:
    virtual bool IsShown() const = 0;
};

}  // namespace game
