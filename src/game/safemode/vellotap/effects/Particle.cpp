/*
 * Plays a particle effect and switches its object off when the effect is over. OnCreated keeps the
 * first parent, scale and position for the reset methods and listens for the end of the particles.
 * OnStopped then gives the object back to the pool that PlayEffect was handed, if there was one.
 */
#include "game/safemode/vellotap/effects/Particle.h"

namespace game::vellotap {

void Particle::OnCreated() {
    _originalParent = Owner().Parent();
    _originalLocalScale = Owner().LocalScale();
    _originalPosition = Owner().LocalPosition();
    _particle->ended += {this, &Particle::OnStopped};
}

void Particle::PlayEffect() {
    // OnStopped and StopEffect leave the object switched off, so it has to wake before the
    // particles start.
    Owner().SetActive(true);
    _particle->Clear();
    _particle->Restart();
}
void Particle::PlayEffect(engine::Vec3 pos, GenericObjectPool<Particle>& pools) {
    _pools = &pools;
    constexpr float kInFront = -0.15f;
    Owner().SetPosition({pos.x, pos.y, kInFront});
    PlayEffect();
}
void Particle::StopEffect() {
    _particle->Stop();
    _particle->Clear();
    Owner().SetActive(false);
}
void Particle::OnStopped() {
    Owner().SetActive(false);
    if (_pools) _pools->Return(*this);
}

void Particle::ResetTransform() {
    Owner().SetLocalScale(_originalLocalScale);
    Owner().SetLocalAngles({0, 0, 0});
}
void Particle::ResetPositionEffect() {
    // The parent comes first, because the stored position is a local one and counts from that
    // parent.
    Owner().SetParent(_originalParent.Get());
    Owner().SetLocalPosition(_originalPosition);
    ResetTransform();
}

}  // namespace game::vellotap
