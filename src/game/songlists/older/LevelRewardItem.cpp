#include "game/songlists/older/LevelRewardItem.h"

#include "engine/base/PerRun.h"
#include "engine/base/math/Random.h"
#include "engine/base/text/Format.h"
#include "engine/base/text/Text.h"
#include "engine/motion/TweenValue.h"
#include "engine/ui/Label.h"
#include "game/ads/AdHelper.h"
#include "game/ads/TypeReward.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/config/ConfigManager.h"
#include "game/config/abtest/AbtestController.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/config/tables/RewardTables.h"
#include "game/kit/logging/LogV2.h"
#include "game/liveops/notices/NotificationsManager.h"
#include "game/player/PlayerDataService.h"
#include "game/songlists/older/parts/TouchZone.h"
#include "game/ui/LocalizationData.h"
#include "game/ui/states/VisualState.h"

namespace game {

using namespace engine;

namespace {

constexpr int kFirstRewardLevel = 3;  // in sight without scrolling

constexpr float kSeenAfterMoving = 0.6f;

std::shared_ptr<ConfigLevelRewardModel> RewardOf(int level) {
    const std::shared_ptr<ConfigLevelReward>& table = ConfigManager::Instance().config_level_reward;
    return table ? table->GetLevelRewardByLevel(level) : nullptr;
}

bool IsReady(int level) { return PlayerDataService::Instance().GetStateLevelReward(level) == RewardLevelState::Unlock; }

struct LevelRewards {
    bool wasFirstSeen = false;
    int underVideo = -1;  // the level whose reward the last video was asked for
};

const PerRun<LevelRewards> levelRewards;

}  // namespace

bool LevelRewardItem::Claim(int level) {
    const auto reward = RewardOf(level);
    if (!reward || !IsReady(level)) return false;
    PlayerDataService::Instance().AddLevelRewardForUser(*reward);
    AnalyticsHelper::LogNormalAnalytic("LevelReward_Claim", "level", std::to_string(level));
    NotificationsManager::Instance().CheckNotifi(NotificationType::G1_levelUpReward);
    return true;
}

bool LevelRewardItem::NeedsVideo() const {
    return offersVideo && AbtestController::Instance().GetOptionAb("AB_TEST_GET_LEVELREAWRD_WITH_ADS_AUG2") != -1;
}

void LevelRewardItem::InitDataForGift(int level) {
    const auto reward = RewardOf(level);
    level_ = reward ? level : -1;
    if (!reward) return LogV2::LogError(Format("null reward with level : {0}", level));
    Owner().name = Format("Reward {0}", level);
    lbDiamonds->text = Format("+{0}", reward->diamond);
    lbDiamonds->Owner().Parent()->SetActive(reward->diamond > 0);
    lbCoins->text = Format("+{0}", reward->coin);
    lbContinueItem->text = Format("+{0}", reward->continue_item);
    const GameConfigFirebase& remote = ConfigManager::Instance().GameConfigsFrb();
    parentContinueItem->SetActive(remote.isContinueByContinueItem);

    const RewardLevelState state = PlayerDataService::Instance().GetStateLevelReward(level);
    const bool isReady = state == RewardLevelState::Unlock;
    look->SetState(static_cast<int>(state));
    lbLevelUnlock->text = state == RewardLevelState::Lock
                              ? Replace(LocalizationData::Get("636"), "[level]", std::to_string(level))
                              : LocalizationData::Get(isReady ? "540" : "541");
    openObj->SetActive(isReady);
    if (notifiObj) notifiObj->SetActive(isReady);
    txtOpen->SetActive(!NeedsVideo());
    txtOpenWithAds->SetActive(NeedsVideo());
    ShowTouchZone(touchZoneVS.Get());

    idle_.End();
    seen_.End();
    if (!Active() || state == RewardLevelState::Claimed) return;
    idle_ = Start(Idle());
    if (isReady) seen_ = Start(CountAsSeen());
}

Routine LevelRewardItem::Idle() {
    for (;;) {
        co_await Seconds(TheRandom().Float(3, 6));
        PunchRotation(*box, {0, 0, 8}, 0.6);
    }
}

Routine LevelRewardItem::CountAsSeen() {
    if (level_ != kFirstRewardLevel || std::exchange(levelRewards->wasFirstSeen, true)) {
        const float height = Owner().Position().y;
        do co_await Seconds(0.5);
        while (std::abs(Owner().Position().y - height) <= kSeenAfterMoving);
    }
    AnalyticsHelper::LogNormalAnalytic("LevelReward_Seen", "level", std::to_string(level_));
}

// The video pays for the level that was tapped, whatever the row shows by its end.
void LevelRewardItem::ClaimBtnTap() {
    if (level_ < 0 || !IsReady(level_)) return;
    if (!NeedsVideo()) return ShowClaim(level_);
    levelRewards->underVideo = level_;
    video_.Clear();
    video_.Add(MessageBusType::ClaimLevelReward, {*this, [this, level = level_](const Message&) {
                                                      if (level == levelRewards->underVideo) ShowClaim(level);
                                                      video_.Clear();
                                                  }});
    AdHelper::ShowRewardedVideoAds(TypeReward::AbLevelReward, "HomeScene", "Levelreward");
}

void LevelRewardItem::ShowClaim(int level) {
    if (!Claim(level) || level != level_) return;
    InitDataForGift(level);
    PunchScale(*box, Vec3{0.3f}, 0.5);
}

}  // namespace game
