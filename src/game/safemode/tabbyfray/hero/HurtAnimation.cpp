/*
 * Ends the hurt state through IHero, whichever hero it is; without one nothing happens.
 */
#include "game/safemode/tabbyfray/hero/HurtAnimation.h"

#include "game/safemode/tabbyfray/hero/IHero.h"

namespace game::tabbyfray {

void HurtAnimation::OnStateExit() {
    if (auto* hero = Owner().Get<IHero>()) hero->EndHurt();
}

}  // namespace game::tabbyfray
