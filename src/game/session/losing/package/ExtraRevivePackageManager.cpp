#include "game/session/losing/package/ExtraRevivePackageManager.h"

#include "engine/ui/Label.h"
#include "game/ads/AdHelper.h"
#include "game/analytics/IDFAHelper.h"
#include "game/config/ConfigManager.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/kit/bus/MessageBus.h"

namespace game {
namespace {

constexpr MessageBusType kReward = MessageBusType::RewardForExtraRevivePackage;

}  // namespace

void ExtraRevivePackageManager::OnCreated() {
    extraReviveCount->SetText("+ " + std::to_string(ConfigManager::Instance().GameConfigsFrb().FreeReviveCount()));
}

void ExtraRevivePackageManager::OnEnabled() { Listen(kReward, {this, &ExtraRevivePackageManager::OnRewardMessage}); }

void ExtraRevivePackageManager::OnClick() {
    if (std::exchange(isWaiting_, true)) return;
    video_.Begin({this, &ExtraRevivePackageManager::OnVideoOver});
    IDFAHelper::CheckAndShowPopupToViewRW(
        [] { AdHelper::ShowRewardedVideoAds(TypeReward::ExtraRevivePackage, "ActionPhrase", "action_phrase"); },
        "multi_revive");
}

}  // namespace game
