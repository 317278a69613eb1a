#pragma once
#include "engine/scene/Component.h"

namespace game::tabbyfray {

// Flies off when the hero comes, and is gone so far from the world's origin.
class BirdFlyAway final : public engine::Component {
public:
    float flySpeed = 5, destroyDistance = 20;
    engine::Vec3 flyDirection{-1, 1, 0};
    DESCRIBED(BirdFlyAway, flySpeed, destroyDistance, flyDirection)

private:
    void OnContactEnter(const engine::Contact& contact) override;
    void OnFrame() override;
    bool isFlying = false;
};

}  // namespace game::tabbyfray
