#pragma once
#include "engine/scene/Entity.h"

namespace engine {
class Collider;
}  // namespace engine

namespace game::tabbyfray {

class PlayerAction;

// Throws a light hero up.
class BounceMushroom final : public engine::Component {
public:
    float bounceForce = 20;
    bool resetVerticalVelocity = true;
    float cooldown = 0.2f;
    engine::Ref<engine::Entity> bounceEffect;
    std::string bounceSound;  // name of the sound
    bool CanTriggerBounce(const engine::Collider& other) const;
    void ApplyBounce(PlayerAction& hero);
    void PlayBounceEffects();
    DESCRIBED(BounceMushroom, bounceForce, resetVerticalVelocity, cooldown, bounceEffect, bounceSound)

private:
    void OnContactStay(const engine::Contact& contact) override;
    double lastBounceTime = 0;
};

}  // namespace game::tabbyfray
