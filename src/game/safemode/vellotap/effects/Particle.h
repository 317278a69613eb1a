#pragma once
#include "engine/particles/Particles.h"
#include "engine/scene/Entity.h"
#include "game/safemode/vellotap/kit/GenericObjectPool.h"

namespace game::vellotap {

// An effect of the play. One that came from a pool goes back there once the last of it is gone.
class Particle final : public engine::Component {
public:
    engine::Ref<engine::Particles> _particle;

    void PlayEffect();
    void PlayEffect(engine::Vec3 pos, GenericObjectPool<Particle>& pools);
    void StopEffect();
    void ResetTransform();
    void ResetPositionEffect();
    DESCRIBED(Particle, _particle, StopEffect)

private:
    void OnCreated() override;
    void OnStopped();
    engine::Ref<engine::Entity> _originalParent;
    engine::Vec3 _originalLocalScale{1}, _originalPosition{0};
    GenericObjectPool<Particle>* _pools = nullptr;  // the pool that it goes back to
};

}  // namespace game::vellotap
