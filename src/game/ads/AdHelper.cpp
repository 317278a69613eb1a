#include "game/ads/AdHelper.h"

#include "engine/base/PerRun.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/logging/LogV2.h"
#include "platform/ads/AdNetwork.h"

namespace game {
namespace {

using platform::AdKind;
using platform::AdOutcome;

engine::PerRun<engine::Event<const AdsEvent&>> events;

MessageBusType MessageOf(RewardType reward) {
    return reward == RewardType::ContinueGame ? MessageBusType::RewardForContinueGame
                                              : MessageBusType::RewardForExtraRevivePackage;
}

}  // namespace

engine::Event<const AdsEvent&>& AdHelper::eventHook() { return *events; }

void AdHelper::StartCoroutine_ShowFullAds(const std::string& location, engine::Delegate<void()> onClose) {
    LogV2::Log("full-screen ad at " + location);
    platform::TheAdNetwork().Show(AdKind::Interstitial, [onClose](AdOutcome outcome) {
        eventHook()({outcome == AdOutcome::Close     ? AdsEventType::INTER_CLOSE
                     : outcome == AdOutcome::Failure ? AdsEventType::INTER_SHOW_FAILED
                                                     : AdsEventType::INTER_SHOW_NOTREADY});
        if (onClose) onClose();
    });
}

void AdHelper::ShowRewardedVideoAds(RewardType reward, const std::string& fromScene) {
    LogV2::Log("rewarded video at " + fromScene);
    platform::TheAdNetwork().Show(AdKind::Rewarded, [reward](AdOutcome outcome) {
        if (outcome == AdOutcome::Reward) MessageBus::Announce({MessageOf(reward), {}});
        if (outcome == AdOutcome::Failure) {
            MessageBus::Announce({MessageBusType::ShowRewardFail, {}});
            eventHook()({AdsEventType::REWARD_ADS_SHOW_FAILED});
        } else if (outcome == AdOutcome::NotReady) {
            eventHook()({AdsEventType::REWARD_ADS_SHOW_NOTREADY});
        } else {
            MessageBus::Announce({MessageBusType::RewardClose, {}});
            eventHook()({AdsEventType::REWARD_ADS_CLOSE});
        }
    });
}

}  // namespace game
