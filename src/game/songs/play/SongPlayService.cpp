#include "game/songs/play/SongPlayService.h"

#include "engine/base/text/Text.h"
#include "engine/files/Preferences.h"
#include "game/ads/AdHelper.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/app/SceneManager.h"
#include "game/config/ConfigManager.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/kit/Singleton.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/logging/LogV2.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/rewards/popups/ApprovalProcessPopup.h"
#include "game/rewards/popups/ChooseDifficultyPopup.h"
#include "game/songs/unlock/SongUnlockRule.h"
#include "game/songs/unlock/SongUtilities.h"
#include "game/songs/zrm/ZrmHelper.h"
#include "game/ui/views/SV_Root.h"

namespace game {
namespace {

constexpr int kStarsForChoice = 3;

void TellOfClick(const ConfigSongDataItem& song) {
    AnalyticsHelper::LogSongClick(song, "normal");
    const ConfigManager& config = ConfigManager::Instance();
    const MergeSceneType tab = config.CurrentSceneType();
    const bool searches = tab == MergeSceneType::SEARCH || tab == MergeSceneType::DISCOVERY;
    if (searches && !engine::Trim(config.CurrentSearchTxt).empty()) {
        AnalyticsHelper::LogNormalAnalytic("search_song", "input", config.CurrentSearchTxt);
    }
    AnalyticsHelper::LogSongReplay3StarsMM(song);
    if (tab == MergeSceneType::HOME) AnalyticsHelper::LogSongReplayMM(true, song.indexSong, song);
}

// In the tutorial the song that the player picks becomes the player's.
void GiveFreeSong(const ConfigSongDataItem& song) {
    const auto& flow = ConfigManager::Instance().GameConfigsFrb().TutorialFlow;
    if (!flow || !flow->freeRecmd || GlobalService::Instance().cacheIsTutorialDone) return;
    if (!Singleton::FeatureConfig().FreeSongTutorial.IsEnabled()) return;
    PlayerDataService::Instance().GetPlayerData().SetSongData(song, false, UNLOCK_METHOD::FREE_TUTORIAL);
}

}  // namespace

void SongPlayService::CheckPlaySongDirectly(const SongPtr& song, int tempPos, const std::string& fromLocation,
                                            BeforePlay onBeforeSongPlay) {
    if (onBeforeSongPlay) onBeforeSongPlay(song);
    const auto record = PlayerDataService::Instance().GetSongData(song.get());
    const bool hasChoice = record && song->HasSubSongs() && record->star >= kStarsForChoice;
    if (!hasChoice) return PlaySong(song, tempPos, fromLocation, std::move(onBeforeSongPlay));

    AnalyticsHelper::LogNormalAnalytic("multi_diff_home_click", "play_button", song->IdToString());
    ChooseDifficultyPopupData choice{.CurrentSong = song, .Difficulties = song->GetAllDifficulties()};
    choice.OnShowCallback = [song, tempPos] {
        AnalyticsHelper::LogMultiDiffPopupImpression(*song, GlobalService::Instance().GetDetailSongLoc(tempPos, ""));
    };
    choice.OnDifficultySelectedCallback = [tempPos, fromLocation, onBeforeSongPlay](const SongPtr& chosen) {
        SongPlayService().PlaySong(chosen, tempPos, fromLocation, onBeforeSongPlay);
    };
    SV_Root::Instance().Close();
    SV_Root::Instance().LoadPopup(PopupID::ChooseDifficultyPopup, choice);
}

void SongPlayService::PlaySong(const SongPtr& song, int tempPos, const std::string& fromLocation,
                               BeforePlay onBeforeSongPlay) {
    SV_Root::Instance().Close();
    if (onBeforeSongPlay) onBeforeSongPlay(song);
    const bool needsVideo = static_cast<UnlockKind>(song->levelUnlock) == UnlockKind::Video;
    if (needsVideo && !SongUtilities::IsSongUnlock(*song)) {
        return AdHelper::UnlockSongsWithVideo(song, "SongListUnlockSongWithVideo", fromLocation);
    }
    OnSongPlay(song, tempPos, fromLocation);
}

void SongPlayService::OnSongPlay(const SongPtr& song, int tempPos, const std::string& fromLocation) {
    if (engine::ThePreferences().Int("gm_tool_approval_process") != 1) {
        return OnSongPlayHelper(song, tempPos, fromLocation);
    }
    const auto play = [song, tempPos, fromLocation](const std::string& music, const std::string& chart) {
        ZrmHelper::Instance().CurrentBGMContentId = music;
        ZrmHelper::Instance().CurrentLevelDataContentId = chart;
        OnSongPlayHelper(song, tempPos, fromLocation);
    };
    const ApprovalProcessData approval{.songId = song->zrmID,
                                       .mp3SlotId = ZrmHelper::Instance().BGM_SlotID_Test,
                                       .levelDesignSlotId = ZrmHelper::Instance().LEVELDATA_SlotID_Test,
                                       .onBtnPlayClicked = play};
    SV_Root::Instance().LoadScreen(std::string(InfoPrefabs::NameOf(PopupID::ApprovalProcessPopup)), approval);
}

void SongPlayService::OnSongPlayHelper(const SongPtr& song, int tempPos, std::string fromLocation) {
    GiveFreeSong(*song);
    MessageBus::Announce({MessageBusType::ReleaseGameplayCore, {}});
    GlobalService& session = GlobalService::Instance();
    if (PlayerDataService::Instance().IsTutorialDone()) {
        session.detailedSongLocation = session.GetDetailSongLoc(tempPos, "");
    }
    if (fromLocation.empty()) fromLocation = GetSongPlayLocation();
    session.SetSongToPlay(song, song->ActionPhase, GAME_PLAY_MODE::NORMAL, fromLocation);
    try {
        TellOfClick(*song);
    } catch (const std::exception& e) { LogV2::LogError(std::string("event send error: ") + e.what()); }
    SceneManager::SetSmoothChangeToMainGame();
}

std::string SongPlayService::GetSongPlayLocation() {
    const Scenes scene = SceneManager::CurrentScene();
    return scene == Scenes::ResultUI ? "recommended_result" : scene == Scenes::MergeSceneUI_3 ? "home" : "";
}

}  // namespace game
