#include "game/player/level/PlayerLevelAnalytic.h"

#include "game/analytics/AnalyticsHelper.h"
#include "game/analytics/MyFireBaseAnalytic.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/screens/MergeSceneType.h"
#include "game/kit/signals/SignalBus.h"
#include "game/player/level/PlayerLevelService.h"
#include "game/player/level/RewardItems.h"
#include "game/tutorial/steps/TutorialStep.h"

namespace game {

PlayerLevelAnalytic::PlayerLevelAnalytic(IPlayerLevelService& playerLevelService, SignalBus& signalBus,
                                         PlayerLevelModel& model)
    : playerLevelService_(playerLevelService), model_(model) {
    MyFireBaseAnalytic::Instance().Whitelist.insert(
        {"journey_level_up", "journey_ob_start", "journey_ob_click", "journey_tab_open", "journey_reward_claim"});
    if (signalBus.GetSignalDeclaration<TutorialStepFinishedSignal>()) {
        subscriptions_.Add(signalBus.Subscribe<TutorialStepFinishedSignal>([](const TutorialStepFinishedSignal& step) {
            if (!step.TutorialID.starts_with("journey_")) return;  // as the journey's tours are named
            AnalyticsParameters parameters;
            for (const auto& [key, value] : step.AnalyticParameters) parameters.Add(key, value);
            AnalyticsHelper::LogAnalyticDic("journey_ob_click", std::move(parameters));
        }));
    }
    subscriptions_.Add(signalBus.Subscribe<PlayerLevelChangedSignal>({this, &PlayerLevelAnalytic::OnPlayerLevelUp}))
        .Add(signalBus.Subscribe<LevelRewardGrantedSignal>({this, &PlayerLevelAnalytic::OnJourneyRewardGranted}));
    messages_.Add(MessageBusType::SetSceneType, {this, &PlayerLevelAnalytic::OnSceneTypeChanged});
}

void PlayerLevelAnalytic::LogJourneyOnboardImpression() const {
    AnalyticsHelper::LogEventWithAccummulatedUpdate("journey_ob_start", {});
}

void PlayerLevelAnalytic::LogJourneyTabOpen() const {
    AnalyticsHelper::LogEventWithAccummulatedUpdate(
        "journey_tab_open", {{"current_level", playerLevelService_.GetPlayerLevel()},
                             {"claimable_reward", static_cast<int>(model_.GetMilestoneRewardsCached().size())}});
}

void PlayerLevelAnalytic::OnPlayerLevelUp(const PlayerLevelChangedSignal& signal) const {
    AnalyticsHelper::LogAnalyticDic("journey_level_up", {{"level", signal.NewLevel}});
}

void PlayerLevelAnalytic::OnJourneyRewardGranted(const LevelRewardGrantedSignal& signal) const {
    for (const auto& item : signal.RewardItems) {
        AnalyticsHelper::LogAnalyticDic("journey_reward_claim",
                                        {{"level_claimed", item->Data.LevelReward},
                                         {"current_level", playerLevelService_.GetPlayerLevel()},
                                         {"reward_type", engine::KeyToText(item->Type())},
                                         {"reward_id", item->Data.RewardItemId},
                                         {"reward_amount", item->Data.Amount}});
    }
}

void PlayerLevelAnalytic::OnSceneTypeChanged(const Message& message) const {
    if (message.data.Or(MergeSceneType::NONE) == MergeSceneType::LEVEL_JOURNEY) LogJourneyTabOpen();
}

}  // namespace game
