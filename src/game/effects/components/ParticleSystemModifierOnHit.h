#pragma once
#include "engine/motion/Curve.h"
#include "game/kit/signals/Listener.h"

namespace engine {
class Particles;
}  // namespace engine

namespace game {

// Makes particles rush while a tile is pressed, and calm down after it is released.
class ParticleSystemModifierOnHit : public Listener {
public:
    engine::Ref<engine::Particles> particleSystemToModify;
    float decayRate = 5, idleSimulationSpeed = 1, hitSimulationSpeed = 5, emissionRateMultiplier = 5;
    engine::Gradient HitColorGradient;  // over the calming down; its end while pressed

    DESCRIBED(ParticleSystemModifierOnHit, particleSystemToModify, decayRate, idleSimulationSpeed, hitSimulationSpeed,
              emissionRateMultiplier, HitColorGradient)

private:
    void OnCreated() override;
    void OnEnabled() override;
    void Excite(float calm, float colorAt) const;
    engine::Routine CalmDown();

    float originalEmissionRate = 0;
    engine::Started calming_;
};

}  // namespace game
