#pragma once
#include "game/safemode/tabbyfray/enemies/Enemy.h"

namespace game::tabbyfray {

// Carries the fish away when the hero comes near, one time in two.
class EscapeEnemy final : public Enemy {
public:
    DESCRIBED(EscapeEnemy)

private:
    void OnCreated() override;
};

}  // namespace game::tabbyfray
