#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Particles;
}  // namespace engine

namespace game {

// Raises events for each particle that reaches an attractor of its effect.
class OnParticleCollisionEventHandler : public engine::Component {
public:
    engine::Ref<engine::Particles> _particleSystem;  // none: the one beside it
    engine::Event<engine::Entity&> OnParticleCollisionEvent;
    engine::Event<> _onParticleCollision;
    DESCRIBED(OnParticleCollisionEventHandler, _particleSystem, _onParticleCollision)

private:
    void OnCreated() override;
    void OnParticleCollision(engine::Entity& other);
};

}  // namespace game
