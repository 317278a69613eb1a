#pragma once
#include "game/safemode/tabbyfray/attacks/Attack.h"

namespace game::tabbyfray {

// Touching its object hurts, unless that has just been struck itself.
class EnemyAttack final : public Attack {
public:
    DESCRIBED(EnemyAttack)

private:
    void OnContactEnter(const engine::Contact& contact) override;
};

}  // namespace game::tabbyfray
