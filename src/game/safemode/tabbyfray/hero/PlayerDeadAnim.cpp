/*
 * Lowers isDead directly, without the respawn and rebirth that PlayerController::Restart does.
 */
#include "game/safemode/tabbyfray/hero/PlayerDeadAnim.h"

#include "game/safemode/tabbyfray/hero/PlayerController.h"

namespace game::tabbyfray {

void PlayerDeadAnim::OnStateExit() {
    if (auto* hero = Owner().Get<PlayerController>()) hero->isDead = false;
}

}  // namespace game::tabbyfray
