#pragma once
#include "game/safemode/tabbyfray/enemies/Enemy.h"

namespace game::tabbyfray {

// An enemy that stays where it is; what it does are its skills.
class StandingEnemy final : public Enemy {
public:
    DESCRIBED(StandingEnemy)
};

}  // namespace game::tabbyfray
