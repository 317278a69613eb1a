/*
 * Destroys its own object once the animator leaves the state.
 */
#include "game/safemode/tabbyfray/hero/AnimEndDestory.h"

namespace game::tabbyfray {

void AnimEndDestory::OnStateExit() { engine::Destroy(Owner()); }

}  // namespace game::tabbyfray
