#include "game/safemode/tabbyfray/levels/SceneSwitch.h"

#include "engine/space/Collider.h"
#include "engine/space/Contact.h"
#include "game/safemode/tabbyfray/assets/PoolMgr.h"
#include "game/safemode/tabbyfray/beat/RhythmMgr.h"
#include "game/safemode/tabbyfray/levels/SceneMgr.h"

namespace game::tabbyfray {

void SceneSwitch::OnContactEnter(const engine::Contact& contact) {
    if (contact.other.Owner().tag != "Player") return;
    PoolMgr::Instance().ClearPool();
    RhythmMgr::Instance().StartOrStopRhythm(false, true, true, true);
    SceneMgr::Instance().LoadScene(SceneName);
}

}  // namespace game::tabbyfray
