#include "game/safemode/tabbyfray/panels/MainPanel.h"

#include "engine/host/App.h"
#include "engine/scene/Assets.h"
#include "game/safemode/tabbyfray/levels/MapManager.h"
#include "game/safemode/tabbyfray/levels/SceneMgr.h"
#include "game/safemode/tabbyfray/panels/GoHome.h"
#include "game/safemode/tabbyfray/panels/MapPanel.h"
#include "game/safemode/tabbyfray/panels/SettingPanel.h"
#include "game/safemode/tabbyfray/sound/MusicMgr.h"
#include "game/safemode/tabbyfray/story/ChapterIntroSequence.h"
#include "game/safemode/tabbyfray/story/IllustrationSequenceMgr.h"
#include "game/safemode/tabbyfray/ui/UIMgr.h"

namespace game::tabbyfray {

void MainPanel::ShowMe() {
    TextPanel::ShowMe();
    MusicMgr::Instance().PlayBKMusic("Intro Theme", true);
}
void MainPanel::HideMe() {
    TextPanel::HideMe();
    MusicMgr::Instance().StopBKMusic(false);
}
void MainPanel::UpdatePanelText() {
    SetText("TxtPlay", 10000);
    SetText("TxtSetting", 10002);
    SetText("TxtExit", 10003);
}

void MainPanel::ClickBtn(std::string btnName) {
    if (btnName == "btnPlay") ClickStart();
    else if (btnName == "btnOption") UIMgr::Instance().ShowPanel<SettingPanel>(E_UILayer::System);
    else if (btnName == "btnExit") engine::TheApp().Quit();
    else if (btnName == "btnLeave") {
        if (!isMapComing_) LeaveForSelector();  // while the map is opening, the back key is meant for the map
    } else if (btnName == "btnCollection") {
        UIMgr::Instance().HidePanel<MainPanel>();
        SceneMgr::Instance().LoadScene("TimerScene");
    }
}

void MainPanel::ShowMap() {
    isMapComing_ = true;
    UIMgr::Instance().ShowPanel<MapPanel>(E_UILayer::Top, {*this, [this](MapPanel&) { isMapComing_ = false; }});
}

void MainPanel::ClickStart() {
    if (!MapManager::Instance().GameFirstInit) return ShowMap();
    MusicMgr::Instance().StopBKMusic(false);
    const auto story = engine::TheAssets().Load<ChapterIntroSequence>("SO/ChapterIntro0");
    IllustrationSequenceMgr::Instance().InitChapterIntro(story, {*this, [this] {
                                                                     MapManager::Instance().GameFirstInit = false;
                                                                     ShowMap();
                                                                     MusicMgr::Instance().PlayBKMusic();
                                                                 }});
}

}  // namespace game::tabbyfray
