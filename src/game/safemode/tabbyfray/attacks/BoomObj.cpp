#include "game/safemode/tabbyfray/attacks/BoomObj.h"

#include "game/safemode/tabbyfray/attacks/Flight.h"

namespace game::tabbyfray {

void BoomObj::OnFirstFrame() { DestroyLater(Owner(), lifeTime); }
void BoomObj::OnFrame() { Fly(Owner(), moveDir, moveSpeed); }

}  // namespace game::tabbyfray
