#include "game/safemode/quillarc/widgets/FirstSongHint.h"

#include "engine/scene/Entity.h"
#include "game/safemode/quillarc/flow/GlobalService.h"

namespace game::quillarc {

void FirstSongHint::OnCreated() { Owner().SetActive(GlobalService::userData().results.empty()); }

}  // namespace game::quillarc
