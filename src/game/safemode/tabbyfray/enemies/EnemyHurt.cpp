#include "game/safemode/tabbyfray/enemies/EnemyHurt.h"

#include "game/safemode/tabbyfray/enemies/Enemy.h"

namespace game::tabbyfray {

void EnemyHurt::OnStateExit() {
    if (auto* enemy = Owner().Get<Enemy>()) enemy->EndHurt();
}

}  // namespace game::tabbyfray
