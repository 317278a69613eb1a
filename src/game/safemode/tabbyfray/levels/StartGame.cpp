#include "game/safemode/tabbyfray/levels/StartGame.h"

#include "engine/scene/Scenes.h"
#include "game/safemode/tabbyfray/assets/PoolMgr.h"
#include "game/safemode/tabbyfray/beat/RhythmMgr.h"
#include "game/safemode/tabbyfray/core/EventCenter.h"
#include "game/safemode/tabbyfray/levels/MapManager.h"
#include "game/safemode/tabbyfray/levels/SceneMgr.h"
#include "game/safemode/tabbyfray/panels/Level2HUDPanel.h"
#include "game/safemode/tabbyfray/panels/LoadingPanel.h"
#include "game/safemode/tabbyfray/panels/MainPanel.h"
#include "game/safemode/tabbyfray/story/ChapterIntroSequence.h"
#include "game/safemode/tabbyfray/tables/TableMgr.h"
#include "game/safemode/tabbyfray/ui/UIMgr.h"
#include "platform/addressables/Addressables.h"

namespace game::tabbyfray {
namespace {

constexpr const char* kFirstStory = "SO/ChapterIntro0";

void ClearPools(const std::string&) { PoolMgr::Instance().ClearPool(); }

bool IsInBundles(const std::string& address) {
    const auto locations = platform::TheAddressables().Locate(address);
    return std::ranges::any_of(locations, [](const auto& location) { return location.bundle != nullptr; });
}

}  // namespace

void StartGame::Prepare() {
    TableMgr::Instance().InitializeAsync([](bool success) {
        if (success) engine::Log("Tables loaded!");
        else engine::LogError("Failed to load tables!");
    });
    RhythmMgr::Instance();
    UIMgr::Instance().ShowPanel<Level2HUDPanel>(E_UILayer::Top, [](Level2HUDPanel&) {
        UIMgr::Instance().HidePanel<Level2HUDPanel>();  // only loads it, so that it is there when a run begins
    });
    // One object for all visits, so that a later one can remove it.
    static const engine::Delegate<void(const std::string&)> clear(&ClearPools);
    engine::TheScenes().unloaded -= clear;
    engine::TheScenes().unloaded += clear;
}

engine::Routine StartGame::Run() {
    if (MapManager::Instance().GameFirstInit) Prepare();
    RhythmMgr::Instance().NeedPanel();
    if (IsInBundles(kFirstStory)) co_await Download(kFirstStory);
    UIMgr::Instance().ShowPanel<MainPanel>(E_UILayer::Top);
}

engine::Routine StartGame::Download(std::string address) {
    const auto isShown = std::make_shared<bool>(false);
    UIMgr::Instance().ShowPanel<LoadingPanel>(E_UILayer::System, [isShown](LoadingPanel&) { *isShown = true; });
    co_await engine::Until([isShown] { return *isShown; });
    const auto load = platform::TheAddressables().LoadAssetAsync<ChapterIntroSequence>(address);
    while (!load.IsDone()) {
        SceneMgr::TellProgress(std::min(load.PercentComplete(), 0.99f));
        co_await engine::NextFrame();
    }
    if (load.Succeeded()) engine::Log("the story is there");
    else engine::LogError("the story could not be downloaded: " + load.Error());
    SceneMgr::TellProgress(1);
    load.Release();
    co_await engine::Seconds(0.1);
}

}  // namespace game::tabbyfray
