#include "game/ads/AdHelper.h"

#include "engine/base/PerRun.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/logging/LogV2.h"
#include "game/player/GlobalService.h"
#include "game/player/log/LogActionService.h"
#include "game/player/records/PlayerSongModel.h"
#include "game/songs/ConfigSongDataItem.h"
#include "game/songs/unlock/SongUtilities.h"
#include "platform/ads/AdNetwork.h"

namespace game {
namespace {

using platform::AdKind;
using platform::AdOutcome;

engine::PerRun<engine::Event<const AdsEvent&>> events;
struct Request {
    bool isOpen = false;
};
engine::PerRun<Request> video;

MessageBusType MessageOf(TypeReward reward) {
    return reward == TypeReward::ContinueGame ? MessageBusType::RewardForContinueGame
                                              : MessageBusType::RewardForExtraRevivePackage;
}

void EndVideo(AdOutcome outcome) {
    const bool wasSeen = outcome == AdOutcome::Reward || outcome == AdOutcome::Close;
    if (wasSeen) LogActionService::Instance().LogVideoReward();
    MessageBus::Announce({wasSeen ? MessageBusType::RewardClose : MessageBusType::ShowRewardFail, {}});
    AdHelper::eventHook()({wasSeen                         ? AdsEventType::REWARD_ADS_CLOSE
                           : outcome == AdOutcome::Failure ? AdsEventType::REWARD_ADS_SHOW_FAILED
                                                           : AdsEventType::REWARD_ADS_SHOW_NOTREADY});
}

void ShowVideo(const std::string& placement, std::function<void()> onReward) {
    if (std::exchange(video->isOpen, true)) return;
    LogV2::Log("rewarded video at " + placement);
    platform::TheAdNetwork().Show(AdKind::Rewarded, [onReward = std::move(onReward)](AdOutcome outcome) {
        video->isOpen = false;
        if (outcome == AdOutcome::Reward) onReward();
        EndVideo(outcome);
    });
}

}  // namespace

engine::Event<const AdsEvent&>& AdHelper::eventHook() { return *events; }

bool AdHelper::IsShowing() { return platform::TheAdNetwork().Showing(); }

void AdHelper::HideBanner(bool hide) { LogV2::Log(hide ? "banner hidden" : "banner shown"); }

void AdHelper::StartCoroutine_ShowFullAds(const std::string& location, engine::Delegate<void()> onClose) {
    LogV2::Log("full-screen ad at " + location);
    platform::TheAdNetwork().Show(AdKind::Interstitial, [onClose](AdOutcome outcome) {
        if (outcome == AdOutcome::Close) LogActionService::Instance().LogUserShowFullScreenAds();
        eventHook()({outcome == AdOutcome::Close     ? AdsEventType::INTER_CLOSE
                     : outcome == AdOutcome::Failure ? AdsEventType::INTER_SHOW_FAILED
                                                     : AdsEventType::INTER_SHOW_NOTREADY});
        if (onClose) onClose();
    });
}

void AdHelper::ShowRewardedVideoAds(TypeReward reward, const std::string& fromScene, const std::string& placementId) {
    ShowVideo(fromScene + " " + placementId, [reward] { MessageBus::Announce({MessageOf(reward), {}}); });
}

std::pair<int, std::string>& AdHelper::songIdToUnlock() {
    static const engine::PerRun<std::pair<int, std::string>> song;
    return *song;
}

void AdHelper::UnlockSongsWithVideo(const std::shared_ptr<ConfigSongDataItem>& song, const std::string&,
                                    const std::string& placementId) {
    if (!song) return;
    GlobalService& session = GlobalService::Instance();
    if (placementId == "sotd_banner") session.isWatchAdSOTD = true;
    session.rewardedSongData = song;
    songIdToUnlock() = {song->id, song->zrmID};
    ShowVideo(placementId.empty() ? "Special song" : placementId, [song] {
        SongUtilities::UnlockSong(*song, UNLOCK_METHOD::REWARD_AD, "reward_ad");
        MessageBus::Announce({MessageBusType::UnlockSongWithVideo, song});
    });
}

}  // namespace game
