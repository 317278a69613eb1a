#include "game/safemode/tabbyfray/panels/GoHome.h"

#include "engine/base/text/Text.h"
#include "game/safemode/kit/SafeModeSceneManager.h"
#include "game/safemode/kit/SmallGames.h"
#include "game/safemode/tabbyfray/assets/PoolMgr.h"
#include "game/safemode/tabbyfray/assets/ResMgr.h"
#include "game/safemode/tabbyfray/beat/RhythmMgr.h"
#include "game/safemode/tabbyfray/levels/MapManager.h"
#include "game/safemode/tabbyfray/levels/SceneMgr.h"
#include "game/safemode/tabbyfray/levels/StartGame.h"
#include "game/safemode/tabbyfray/panels/MainPanel.h"
#include "game/safemode/tabbyfray/panels/MapPanel.h"
#include "game/safemode/tabbyfray/sound/MusicMgr.h"
#include "game/safemode/tabbyfray/tables/TableMgr.h"
#include "game/safemode/tabbyfray/ui/UIMgr.h"

namespace game::tabbyfray {

void BackToMap() {
    SceneMgr::Instance().LoadScene(GameConstHelper::HomeScene, [] {
        UIMgr::Instance().HideAll();  // the level may have gone on while the map was loading
        RhythmMgr::Instance().StartOrStopRhythm(false, true, true, true);
        UIMgr::Instance().ShowPanel<MainPanel>(E_UILayer::Top);  // its music has just been stopped, too
        UIMgr::Instance().ShowPanel<MapPanel>(E_UILayer::Top);
    });
}
void ReplayLevel() {
    PoolMgr::Instance().ClearPool();
    MapManager::Instance().ReplayCurLevel();
}

void LeaveForSelector() {
    UIMgr::Instance().HideAll();
    MusicMgr::Instance().StopBKMusic(true);
    MusicMgr::Instance().ClearSound();
    safemode::SafeModeSceneManager::LoadScene(safemode::SafeModeSceneName::SafeMode_GameSelection);
}

// Frees the panels, pooled objects and resources that the managers still hold.
static void DropWhatIsKept() {
    UIMgr::Instance().DropAll();
    PoolMgr::Instance().ClearPool();
    ResMgr::Instance().ClearDic({});
}

// ./run --game tabbyfray opens the home scene; "do game tabbyfray 1-3" a level.
static void PlayLevel(const std::string& level) {
    const auto parsed = MapManager::TryParseLevel("Level" + engine::Replace(level, "-", "_"));
    if (!parsed) throw std::runtime_error("a level is written like 1-3");
    UIMgr::Instance().HideAll();
    if (!TableMgr::Instance().IsInitialized()) StartGame::Prepare();
    RhythmMgr::Instance().NeedPanel();
    MapManager::Instance().UpdateCurLevel(parsed->first, parsed->second, true);
}
AT_LOAD(safemode::SmallGames::AddPlay("tabbyfray", &PlayLevel) &&
        safemode::SmallGames::WhenLeft("tabbyfray", &DropWhatIsKept));

}  // namespace game::tabbyfray
