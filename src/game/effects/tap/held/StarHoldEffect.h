#pragma once
#include "game/effects/tap/TapEffects.h"
#include "game/gameplay/tiles/TileBase.h"
#include "game/kit/signals/Listening.h"

namespace engine {
class Particles;
}  // namespace engine

namespace game {

// Stars that stay on the screen where a long tile was pressed, while the field scrolls by.
class StarHoldEffect : public GamePlayTapEffect, protected Listening {
public:
    engine::Ref<engine::Particles> _holdParticleSystem, _spinningStar, _glowCenter;
    float _yOffset = 1;

    void SetUp(const TapEffectInput& data) override;
    void PlayEffect(float) override {}
    void ResetState() override;
    void Stop();
    DESCRIBED(StarHoldEffect, _holdParticleSystem, _spinningStar, _glowCenter, _yOffset)

private:
    void OnCreated() override;
    void OnFrame() override;
    void OnReleased(TileBase&, engine::Vec3) { Stop(); }
    void OnCompleted(TileBase&) { Stop(); }

    engine::Ref<TileBase> _currentTile;
    engine::Vec2 _touchScreenPosition{0};
};

}  // namespace game
