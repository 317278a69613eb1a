#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Collider;
}  // namespace engine

namespace game::tabbyfray {

// A hit box: whoever has hit points and comes into it is hurt once. Those on its own layer are on its side.
class Attack : public engine::Component {
public:
    int Damage = 1;
    float AttackRange = 0, AttackRate = 0;

protected:
    void OnContactEnter(const engine::Contact& contact) override;
    DESCRIBED(Attack, Damage, AttackRange, AttackRate)
};

}  // namespace game::tabbyfray
