/*
 * Subscribes to a particle effect's arrivals and passes each one on twice: first to the event that
 * carries the entity, then to the plain one.
 */
#include "game/kit/media/OnParticleCollisionEventHandler.h"

#include "engine/particles/Particles.h"

namespace game {

void OnParticleCollisionEventHandler::OnCreated() {
    if (!_particleSystem) _particleSystem = Owner().Get<engine::Particles>();
    _particleSystem->arrived += {this, &OnParticleCollisionEventHandler::OnParticleCollision};
}

void OnParticleCollisionEventHandler::OnParticleCollision(engine::Entity& other) {
    OnParticleCollisionEvent(other);
    _onParticleCollision();
}

}  // namespace game
