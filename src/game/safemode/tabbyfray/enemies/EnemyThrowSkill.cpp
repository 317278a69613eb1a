/*
 * Latches on the first bar end that finds the hero in reach, and keeps counting even if he leaves
 * again.
 */
#include "game/safemode/tabbyfray/enemies/EnemyThrowSkill.h"

namespace game::tabbyfray {

bool EnemyThrowSkill::MayCount() {
    if (!isActive && IsInReach()) {
        isActive = true;
        engine::Log("启动攻击模式");
    }
    return isActive;
}

}  // namespace game::tabbyfray
