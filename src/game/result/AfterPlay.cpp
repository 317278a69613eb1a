#include "game/result/AfterPlay.h"

#include "engine/base/text/Format.h"
#include "engine/base/text/Text.h"
#include "engine/files/Preferences.h"
#include "engine/time/UntilSteady.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/features/ScreenFeatures.h"
#include "game/kit/Singleton.h"
#include "game/liveops/events/QuietScreen.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/player/inventory/Counter.h"
#include "game/rewards/queues/UIProgressManager.h"
#include "game/social/LeaderboardServices.h"
#include "game/songs/zrm/ZrmHelper.h"
#include "game/tiles/NoctaviaGameplayData.h"
#include "game/ui/views/SV_Root.h"
#include "game/ui/views/ScreenCover.h"

namespace game {
namespace {

void LogTimeInGamePlay() {
    constexpr const char* kKey = "INC_TIME_GAMEPLAY";
    const float total =
        engine::ThePreferences().Float(kKey, 1) + std::exchange(NoctaviaGameplayData::Instance().timeInGamePlay, 0.0f);
    engine::ThePreferences().SetFloat(kKey, total);
    AnalyticsHelper::AddFirebaseUserProperties("TimeSP", engine::FormatNumber(total));
}

}  // namespace

bool IsResultOnHome() {
    const GlobalService& session = GlobalService::Instance();
    const auto [isOn, result] = Singleton::FeatureConfig().SongResult.FetchConfigs();
    return isOn && result.ResultCardLocation == ResultCardLocation::Home &&
           (session.CurrentSessionSongPlay() || session.previousSessionSongPlay);
}

bool HasResultForHome() {
    const Counter& play = TheCounter();
    GlobalService& session = GlobalService::Instance();
    return IsResultOnHome() && !session.IsLavaQuestMode() && play.time_played > 0 && !play.isResultPaid &&
           session.CurrentSongPlay();
}

void ClosePlay() {
    ZrmHelper::Instance().CurrentBGMContentId.clear();
    ZrmHelper::Instance().CurrentLevelDataContentId.clear();
    GlobalService& session = GlobalService::Instance();
    session.onBoardingStep = session.isInRewardScreen = false;
    PlayerDataService::Instance().SetTutorialDone(true);
    LogTimeInGamePlay();
}

bool CheckForRankUp(bool announcesAlbum) {
    const auto [isOn, boards] = Singleton::FeatureConfig().Leaderboard.FetchConfigs();
    const bool isPopupDue = LeaderboardServices::IsRankUpPopupDue();
    if (!isOn || !boards.EnablePopup || (isPopupDue && announcesAlbum)) return false;
    LeaderboardServices::CheckForRankUpAfterGame(TheCounter().star);
    return isPopupDue;
}

std::vector<PopupRequest> GiftBoxesOfPlay() {
    constexpr int kPriority = 60;
    if (TheCounter().bonusTileHit <= 0) return {};
    return {{PopupID::BoxEventCollecting, {}, kPriority}};
}

engine::Routine OfferWhatWaits(std::function<bool()> isTold) {
    constexpr double kCounted = 1.5;  // seconds
    co_await engine::UntilSteady(kCounted, [&] { return isTold() && QuietScreen::IsQuiet(); });
    if (!SV_Root::Instance().IsBlockingPopup()) RuntimeData::Instance().OpenResultScreenProgress.ExecuteAllUIProgress();
}

bool IsPopupShown() { return IsCoveredBy({Cover::ShownPopup}, InfoPrefabs::NameOf(PopupID::LevelUpPopup)); }

std::string PlayTypeOf(const std::string& name, GAME_PLAY_MODE mode) {
    return mode == GAME_PLAY_MODE::NORMAL ? name : name + "_" + engine::ToLower(engine::KeyToText(mode));
}

}  // namespace game
