/*
 * Passes an animator's state exit on to whichever IHero shares its entity.
 */
#include "game/safemode/tabbyfray/hero/PlayerControllerAnim.h"

#include "game/safemode/tabbyfray/hero/IHero.h"

namespace game::tabbyfray {

void PlayerControllerAnim::OnStateExit() {
    if (auto* hero = Owner().Get<IHero>()) hero->EndHurt();
}

}  // namespace game::tabbyfray
