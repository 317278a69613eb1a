#include "game/songs/play/PlayRoad.h"

#include "engine/base/text/Text.h"
#include "engine/files/Preferences.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/config/ConfigManager.h"
#include "game/config/features/FeatureConfig.h"
#include "game/kit/Singleton.h"
#include "game/kit/logging/LogV2.h"
#include "game/kit/screens/MergeSceneType.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/player/records/PlayerSongModel.h"
#include "game/songlists/difficulty/ChooseDifficultyPopup.h"
#include "game/songs/Stars.h"
#include "game/songs/unlock/SongUnlockRule.h"
#include "game/songs/unlock/SongUtilities.h"
#include "game/songs/zrm/ZrmHelper.h"
#include "game/ui/popups/ApprovalProcessPopup.h"
#include "game/ui/views/PopupID.h"
#include "game/ui/views/SV_Root.h"

namespace game {

using namespace engine;

bool PlayRoad::NeedsVideo(const ConfigSongDataItem& song) {
    return static_cast<UnlockKind>(song.levelUnlock) == UnlockKind::Video && !SongUtilities::IsSongUnlock(song);
}
bool PlayRoad::WaitsForPack(const ConfigSongDataItem& song) {
    return static_cast<UnlockKind>(song.levelUnlock) == UnlockKind::PackReward && !SongUtilities::IsSongUnlock(song);
}

bool PlayRoad::HasDifficultyChoice(const ConfigSongDataItem& song) {
    return song.HasSubSongs() && PlayerDataService::Instance().GetNumberOfStars(&song) >= kStars;
}

void PlayRoad::OpenDifficultyChooser(const SongPtr& song, int tempPos, Delegate<void(const SongPtr&)> onChosen) {
    AnalyticsHelper::LogNormalAnalytic("multi_diff_home_click", "play_button", song->IdToString());
    ChooseDifficultyPopupData choice{.CurrentSong = song, .Difficulties = song->GetAllDifficulties()};
    choice.OnShowCallback = [song, tempPos] {
        AnalyticsHelper::LogMultiDiffPopupImpression(*song, GlobalService::Instance().GetDetailSongLoc(tempPos, ""));
    };
    choice.OnDifficultySelectedCallback = std::move(onChosen);
    SV_Root::Instance().LoadPopup(PopupID::ChooseDifficultyPopup, choice);
}

bool PlayRoad::NeedsApproval() { return ThePreferences().Int("gm_tool_approval_process") == 1; }

void PlayRoad::AfterApproval(const ConfigSongDataItem& song, std::function<void()> play) {
    if (!NeedsApproval()) return play();
    const auto approved = [play = std::move(play)](const std::string& music, const std::string& chart) {
        ZrmHelper::Instance().CurrentBGMContentId = music;
        ZrmHelper::Instance().CurrentLevelDataContentId = chart;
        play();
    };
    const ApprovalProcessData approval{.songId = song.zrmID,
                                       .mp3SlotId = ZrmHelper::Instance().BGM_SlotID_Test,
                                       .levelDesignSlotId = ZrmHelper::Instance().LEVELDATA_SlotID_Test,
                                       .onBtnPlayClicked = approved};
    SV_Root::Instance().LoadScreen(std::string(InfoPrefabs::NameOf(PopupID::ApprovalProcessPopup)), approval);
}

void PlayRoad::GiveFreeSong(const ConfigSongDataItem& song) {
    if (GlobalService::Instance().cacheIsTutorialDone || !Singleton::FeatureConfig().FreeSongTutorial.IsEnabled())
        return;
    PlayerDataService& player = PlayerDataService::Instance();
    player.GetPlayerData().SetSongData(song, false, UNLOCK_METHOD::FREE_TUTORIAL);
    player.ForceSave(true);
}

void PlayRoad::SetLocation(int tempPos) {
    GlobalService& session = GlobalService::Instance();
    if (PlayerDataService::Instance().IsTutorialDone())
        session.detailedSongLocation = session.GetDetailSongLoc(tempPos, "");
}

void PlayRoad::LogClick(const ConfigSongDataItem& song) try {
    AnalyticsHelper::LogSongClick(song, "normal");
    const ConfigManager& config = ConfigManager::Instance();
    const MergeSceneType tab = config.CurrentSceneType();
    const bool searches = tab == MergeSceneType::SEARCH || tab == MergeSceneType::DISCOVERY;
    if (searches && !Trim(config.CurrentSearchTxt).empty()) {
        AnalyticsHelper::LogNormalAnalytic("search_song", "input", config.CurrentSearchTxt);
    }
    AnalyticsHelper::LogSongReplay3StarsMM(song);
    AnalyticsHelper::LogSongStartUnique(true, song);
    if (tab == MergeSceneType::HOME) AnalyticsHelper::LogSongReplayMM(true, song.indexSong, song);
} catch (const std::exception& e) { LogV2::LogError(std::string("event send error: ") + e.what()); }

}  // namespace game
