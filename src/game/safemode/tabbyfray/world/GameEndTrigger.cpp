#include "game/safemode/tabbyfray/world/GameEndTrigger.h"

#include "engine/space/Collider.h"
#include "engine/space/Contact.h"
#include "game/safemode/tabbyfray/input/InputMgr.h"
#include "game/safemode/tabbyfray/panels/GameEndPanel.h"
#include "game/safemode/tabbyfray/ui/UIMgr.h"

namespace game::tabbyfray {

void GameEndTrigger::OnContactEnter(const engine::Contact& contact) {
    if (contact.other.Owner().tag != "Player") return;
    InputMgr::Instance().isStart = false;
    UIMgr::Instance().ShowPanel<GameEndPanel>(E_UILayer::System);
}

}  // namespace game::tabbyfray
