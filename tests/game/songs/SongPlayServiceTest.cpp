#include "SongRun.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/widgets/Dropdown.h"
#include "game/ads/AdHelper.h"
#include "game/app/SceneManager.h"
#include "game/app/stack/SSSceneManager.h"
#include "game/player/GlobalService.h"
#include "game/songlists/difficulty/DifficultySelectButton.h"
#include "game/songlists/difficulty/DifficultySelectionUI.h"
#include "game/songs/loading/SongManager.h"
#include "game/songs/play/SongPlayService.h"
#include "game/songs/play/StartPlay.h"
#include "game/songs/unlock/SongUtilities.h"
#include "game/songs/zrm/ZrmHelper.h"
#include "game/ui/popups/ApprovalProcessPopup.h"

using namespace game;

namespace {

// The game at its list of songs. Song 4 has the harder version 104; a video opens song 8.
struct SongPlaying : SongRun {
    SongPlaying() {
        Do("feature", {"SongOfTheDayConfig", "{'enabled': false}"});  // it opens one of the locked songs
        engine::TheScenes().Load("ScenesManager");
        Until([] {
            return SceneManager::CurrentScene() == Scenes::MergeSceneUI_3 && !SSSceneManager::Instance()->M_IsBusy();
        });
        table = ConfigManager::Instance().configSongData();
    }
    void Tap(int id) {
        service.CheckPlaySongDirectly(table->GetSongDataItemById(id), 0, "",
                                      [this](const SongPtr& song) { announced.push_back(song->id); });
    }
    static int Started() {
        const SongPtr song = GlobalService::Instance().CurrentSongPlay();
        return song && Noted("song_click") ? song->id : 0;
    }

    SongPlayService service;
    Ids announced;
};

TEST_F(SongPlaying, OnlyALockedVideoSongIsStopped) {
    Tap(8);
    EXPECT_EQ(Started(), 0);
    EXPECT_TRUE(AdHelper::Instance().rewardVideoPlacementId == "Special song");
    table->GetSongDataItemById(4)->levelUnlock = 10;
    Earn(4, 2);
    Tap(4);
    EXPECT_EQ(Started(), 4) << "two stars leave no choice";
    EXPECT_EQ(announced, (Ids{8, 8, 4, 4}));
    EXPECT_EQ(SongPlayService::GetSongPlayLocation(), "home");
}

// "Play next" and the countdown start it as its card does.
TEST_F(SongPlaying, ASongThatTheFirstResultGivesAwayStaysOpen) {
    PlayerDataService::Instance().SetTutorialDone(true);
    GlobalService::Instance().cacheIsTutorialDone = false;
    const SongPtr song = table->GetSongDataItemById(8), offered = song->Clone();
    offered->levelUnlock = 0;
    StartPlay(offered, {.transition = PlayTransition::None});
    Earn(8, 3);
    EXPECT_TRUE(SongUtilities::IsSongUnlock(*song));
}

TEST_F(SongPlaying, ThreeStarsLetThePlayerChoose) {
    Earn(4, 3);
    Tap(4);
    Until([] { return engine::TheWorld().FindAny<DifficultySelectionUI>() != nullptr; });
    Frames(60);
    EXPECT_EQ(Started(), 0);
    DifficultySelectButton& hard = *engine::TheWorld().FindAny<DifficultySelectionUI>()->_buttons[1];
    hard.TryPlaySong();
    hard.TryPlaySong();
    Frames(70);
    EXPECT_EQ(Started(), 104);
    EXPECT_EQ(announced, (Ids{4, 104}));
}

TEST_F(SongPlaying, AHarderVersionKeepsItsSongWhenTheListIsLoadedAnew) {
    GlobalService::Instance().SetCurrentSongPlay(std::exchange(table, nullptr)->GetSongDataItemById(104));
    ASSERT_TRUE(Wait(SongManager::LoadMainSongList()));
    PlayerDataService::Instance().BuildCacheCategoryPosition();
    Frames(3);
    EXPECT_EQ(IdsOf(GlobalService::Instance().CurrentSongPlay()->GetAllDifficulties()), (Ids{4, 104}));
}

TEST_F(SongPlaying, TestersNameTheFilesFirst) {
    engine::ThePreferences().SetInt("gm_tool_approval_process", 1);
    Tap(2);
    Until([] { return engine::TheWorld().FindAny<ApprovalProcessPopup>() != nullptr; });
    EXPECT_EQ(Started(), 0);
    ApprovalProcessPopup& popup = *engine::TheWorld().FindAny<ApprovalProcessPopup>();
    Until([&] { return !popup._drdSelectMp3->options.empty(); });
    popup.OnPlayClicked();
    EXPECT_EQ(Started(), 2);
    EXPECT_NE(ZrmHelper::Instance().CurrentBGMContentId, "");
    EXPECT_NE(ZrmHelper::Instance().CurrentLevelDataContentId, "");
}

}  // namespace
