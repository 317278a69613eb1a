/*
 * Makes the newest level's manager reachable through instance(), and on its first frame resets the
 * beat's tolerance and the special attack, both kept in managers that are shared.
 */
#include "game/safemode/tabbyfray/levels/GameSystemManager.h"

#include "engine/draw/Renderer.h"
#include "game/safemode/tabbyfray/beat/PlayerFuncMgr.h"
#include "game/safemode/tabbyfray/beat/RhythmMgr.h"
#include "game/safemode/tabbyfray/tables/TableMgr.h"

namespace game::tabbyfray {

static engine::PerRun<engine::Ref<GameSystemManager>> latest;

GameSystemManager* GameSystemManager::instance() { return latest->Get(); }

void GameSystemManager::OnCreated() {
    *latest = this;
    engine::SetSortingLayers({"Default", "middle", "front"});
    if (!TableMgr::Instance().IsInitialized()) TableMgr::Instance().InitializeAsync({});  // opened without the home
}
void GameSystemManager::OnFirstFrame() {  // what the last boss left behind ends with his level
    recoverStateRhythm();
    PlayerFuncMgr::Instance().CanSpecialAtk = false;
}
// Change the interval through here: setting current_interval alone would leave the old value in
// RhythmMgr, where hitThreshold is kept.
void GameSystemManager::AdjustStateRhythm(float new_interval) {
    current_interval = new_interval;
    RhythmMgr::Instance().hitThreshold = new_interval;
}

}  // namespace game::tabbyfray
