// Rewarded videos: from the request to its result.
#include "game/ads/AdHelper.h"

#include "engine/files/Preferences.h"
#include "game/ads/InterstitialBreakPopup.h"
#include "game/ads/mediation/AdsV2.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/app/SceneManager.h"
#include "game/config/ConfigManager.h"
#include "game/config/abtest/AbtestController.h"
#include "game/config/app/GameConst.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/logging/LogV2.h"
#include "game/kit/utilities/DeviceUtils.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/session/losing/popup/ContinuePopUpAB_Apr1.h"
#include "game/songs/ConfigSongDataItem.h"
#include "game/ui/popups/Notice.h"
#include "platform/ads/AdNetwork.h"

namespace game {
namespace {

constexpr const char* kSongPlacement = "Special song";
constexpr const char* kLimitReachedText = "529";

void TellThatNoVideoCame() { ShowNotice(DeviceUtils::HasInternet() ? "1226" : "140"); }

bool IsWaitingInPopup() { return AbtestController::Instance().GetOptionAb("AB_WAITING_ADS_POPUP") >= 0; }

void LogClickMilestone(const std::string& placementId) {
    AnalyticsParameters parameters{{"from", placementId}};
    const std::string& section = PlayerDataService::Instance().DiscoverySection;
    if (!section.empty()) parameters["category"] = section;
    AnalyticsHelper::LogEventWithNumber("videoads_click", "pref_videoads_click_counter",
                                        GameConst::LOG_VIDEOADS_CLICK_LIST, parameters);
}

}  // namespace

void AdHelper::OnCreated() {
    eventHook() += {this, &AdHelper::HandleEvent};
    MessageBus::Instance().Subscribe(MessageBusType::WaitingAdsCancel, {this, &AdHelper::OnWaitingCancelled});
}

engine::Event<const AdsEvent&>& AdHelper::eventHook() { return AdsV2::eventHook(); }
bool AdHelper::IsShowing() { return platform::TheAdNetwork().Showing(); }
engine::Task<> AdHelper::AfterAd(Action action) {
    do co_await engine::NextFrame();
    while (IsShowing());
    if (action) action();
}
bool AdHelper::IsWaitingForVideo() { return !Instance().routineTimeOutAds_.Done(); }
std::pair<int, std::string>& AdHelper::songIdToUnlock() { return Instance().songIdToUnlock_; }

// ---------------------------------------------------------------- asking

void AdHelper::UnlockSongsWithVideo(const SongPtr& song, const std::string& fromScene, const std::string& placementId) {
    if (!song) return;
    GlobalService::Instance().isWatchAdSOTD = placementId == SOTDBannerPlacement;
    Instance().idSongForUnlock = song->id;
    songIdToUnlock() = {song->id, song->zrmID};
    ShowRewardedVideoAds(TypeReward::UnlockSong, fromScene, placementId.empty() ? kSongPlacement : placementId, song);
}

void AdHelper::UnlockSongsWithVideo(int id, const std::string& fromScene) {
    Instance().idSongForUnlock = id;
    ShowRewardedVideoAds(TypeReward::UnlockSong, fromScene, kSongPlacement);
}

void AdHelper::UnlockSpecialSongsWithVideo(int id, const std::string& fromScene, const std::string& placementId) {
    Instance().idSongForUnlock = id;
    ShowRewardedVideoAds(TypeReward::UnlockSpecialSong, fromScene, placementId);
}

void AdHelper::TrialSongWithVideo(const std::string& songId, const std::string& fromScene) {
    Instance().idSongForTrial = songId;
    ShowRewardedVideoAds(TypeReward::AbTrialSong, fromScene,
                         fromScene == "Album" ? "trial_albumtab" : "trial_songlist");
}

void AdHelper::WatchRewardAdsToPlayEndless(int id, const std::string& fromScene, const std::string& placementId) {
    Instance().idSongPlayEndlessMode = id;
    ShowRewardedVideoAds(TypeReward::WatchRewardAdsToPlayEndless, fromScene, placementId);
}

void AdHelper::WatchRewardAdsToPlayWeeklyChallenge(int id, const std::string& fromScene,
                                                   const std::string& placementId) {
    Instance().idWeeklyChallengeSongForUnlock = id;
    ShowRewardedVideoAds(TypeReward::WatchRewardAdsToPlayWeeklyChallenge, fromScene, placementId);
}

void AdHelper::UnlockSongPackRewardVideo(const std::vector<SongPtr>& /*songs*/, const std::string& fromScene,
                                         const std::string& placementId) {
    ShowRewardedVideoAds(TypeReward::SongPackReward, fromScene, placementId);
}

void AdHelper::WatchRWToX2GiftBox(const std::string& fromScene, const std::string& placementId) {
    ShowRewardedVideoAds(TypeReward::X2GiftBox, fromScene, placementId);
}

void AdHelper::WatchAdsSelectionThemeV2(const std::string& themeName, const std::string& fromScene,
                                        const std::string& placementId) {
    Instance().nameTheme = themeName;
    ShowRewardedVideoAds(TypeReward::UnlockSelectionThemeV2, fromScene, placementId, nullptr, true);
}

void AdHelper::ShowRewardedVideoAds(TypeReward type, const std::string& /*fromScene*/, const std::string& placementId,
                                    const SongPtr& song, bool /*selectTheme*/) {
    AdHelper& self = Instance();
    GlobalService::Instance().rewardedSongData = song;
    self.currentVideoAdReward = AnalyticsLabelOf(type);
    LogClickMilestone(placementId);
    self.rewardVideoPlacementId = placementId;
    LogV2::Log("AdsV2 - Event: VideoAds_Click");
    if (type == TypeReward::Ruby && DiamondVideosLeft() < 1) {
        ShowNotice(kLimitReachedText);
        return MessageBus::Announce({MessageBusType::ShowRewardFail, {}});
    }
    self.typeReward = type;
    LogV2::Log("ShowRewardedVideoAds:" + engine::KeyToText(type));
    self.BeginVideoRequest();
}

void AdHelper::GMIronVideoAds() {
    Instance().rewardVideoPlacementId.clear();
    Instance().BeginVideoRequest();
}

void AdHelper::BeginVideoRequest() {
    if (std::exchange(isClicked_, true)) return;
    isUnanswered_ = true;
    isRewardDue_ = false;  // a late report of an earlier video must not pay this request
    routineTimeOutAds_.End();
    routineTimeOutAds_ = StartStep(IsWaitingInPopup() ? WaitInPopup() : WaitBehindOverlay());
    if (!IsWaitingInPopup()) SceneManager::SetLoadingVisible(true, 0, {*this, [this] { isClicked_ = false; }});
    TryShowVideo();
}

// ---------------------------------------------------------------- waiting: a video that begins ends both routines

bool AdHelper::TryShowVideo() {
    return !AdsV2::Api().showingAds() && !IsShowing() && AdsV2::Api().RewardAds_Show(rewardVideoPlacementId);
}

engine::Routine AdHelper::WaitBehindOverlay() {
    co_await engine::UnscaledSeconds(6);
    TryShowVideo();
    co_await engine::UnscaledSeconds(1);
    LogV2::LogWarning(std::string("TimeOutVideoReward:") + (isClicked_ ? "True" : "False"));
    isClicked_ = isUnanswered_ = false;
    SceneManager::SetLoadingVisible(false);
    TellThatNoVideoCame();
    MessageBus::Announce({MessageBusType::ShowRewardTimeOut, typeReward});
}

engine::Routine AdHelper::WaitInPopup() {
    SceneManager::SetLoadingVisible(false);
    co_await engine::NextFrame();  // a video that is ready begins in this frame, and needs no popup
    SceneManager::OpenPopup(Scenes::WaitingAdsPopup);
    const float total = ConfigManager::Instance().GameConfigsFrb().TotalWaitingAds;
    co_await engine::UnscaledSeconds(1);
    for (int waited = 1; static_cast<float>(waited) < total; ++waited) {
        LogV2::Log("WaitingAds Still need to waiting for ads");
        TryShowVideo();
        co_await engine::UnscaledSeconds(1);
    }
    OnVideoRewardResult(RewardVideoResult::TIME_OUT);
}

void AdHelper::OnWaitingCancelled(const Message&) {
    if (IsWaitingForVideo()) OnVideoRewardResult(RewardVideoResult::CANCEL);
}

// ---------------------------------------------------------------- results

void AdHelper::HandleEvent(const AdsEvent& event) {
    using enum AdsEventType;
    switch (event.type) {
        case INTER_CLOSE:
            ++interstitialsClosed;
            lastTimeISAdsShown = engine::TheClock().Real();
            GlobalService::Instance().lastTimeShowedFSRevive = engine::DateTime::Now();
            InterstitialBreakHandler::Instance().ClosePopup();
            break;
        case INTER_SHOW_SUCCESS: lastTimeISAdsShown = engine::TheClock().Real(); break;
        case REWARD_ADS_SHOW_READY:
            routineTimeOutAds_.End();
            isRewardDue_ = isUnanswered_;
            break;
        case REWARD_ADS_OPEN:
        case REWARD_ADS_SHOW_SUCCESS:
            if (typeReward == TypeReward::ContinueGame && ContinuePopUpAB_Apr1::ConditionEventContinueShow()) {
                AnalyticsHelper::LogNormalAnalytic("FN_Continue_Show", "", "");
            }
            break;
        case REWARD_ADS_SHOW_NOTREADY:
            if (!IsWaitingInPopup()) OnVideoRewardResult(RewardVideoResult::FAILED);
            break;
        // While a request still waits for its video, these events can only belong to an earlier one.
        case REWARD_ADS_REWARD_RECEIVED:
            if (isRewardDue_) OnVideoRewardResult(RewardVideoResult::FINISH_REWARD_ADS);
            break;
        case REWARD_ADS_CLOSE:
            if (!IsWaitingForVideo()) OnVideoRewardResult(RewardVideoResult::JUST_CLOSE);
            break;
        case REWARD_ADS_SHOW_FAILED:
            if (!IsWaitingForVideo()) OnVideoRewardResult(RewardVideoResult::ERROR);
            break;
        default: break;
    }
}

void AdHelper::OnVideoRewardResult(RewardVideoResult result) {
    using enum RewardVideoResult;
    routineTimeOutAds_.End();
    isClicked_ = false;
    const bool isFirstAnswer = std::exchange(isUnanswered_, false);
    if (isFirstAnswer) SceneManager::SetLoadingVisible(false);

    if (result == FINISH_REWARD_ADS) {
        isRewardDue_ = false;
        RewardFinishVideoAd();
    } else if (result == JUST_CLOSE || result == BEGIN_SHOW) {  // some networks report the reward after the close
        LogV2::Log("Video function extra");
        if (IsWaitingInPopup()) MessageBus::Announce({MessageBusType::WaitingAdsCallback, true});
    } else if (isFirstAnswer) {
        isRewardDue_ = false;
        if (result == TIME_OUT) MessageBus::Announce({MessageBusType::WaitingAdsCallback, false});
        if (result != CANCEL) TellThatNoVideoCame();
        MessageBus::Announce({MessageBusType::ShowRewardFail, typeReward});
    }
}

void AdHelper::FireEventCountImpTotal(bool isReward) {
    const char* key = isReward ? "event_count_imp_total_rw" : "event_count_imp_total_is";
    const int count = engine::ThePreferences().Int(key) + 1;
    AnalyticsHelper::LogNormalAnalytic(isReward ? "imp_rw" : "imp_is", "quantity", std::to_string(count));
    engine::ThePreferences().SetInt(key, count);
}

}  // namespace game
