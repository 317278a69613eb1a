#include "game/liveops/milestones/MilestoneRewardAnalytics.h"

#include "engine/files/Preferences.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/analytics/MyFireBaseAnalytic.h"
#include "game/kit/signals/SignalBus.h"

namespace game {

MilestoneRewardAnalytics::MilestoneRewardAnalytics(SignalBus& signalBus) {
    MyFireBaseAnalytic::Instance().Whitelist.insert({EVENT_MILESTONE_REWARD_BANNER_CLICK, EVENT_MILESTONE_REWARD_UNLOCK,
                                                     EVENT_MILESTONE_REWARD_CLAIM, EVENT_MILESTONE_REWARD_START});
    constexpr auto log = &AnalyticsHelper::LogNormalAnalyticMultipleKeyValue;
    signals_
        .Add(signalBus.Subscribe<MilestoneRewardBannerClickSignal>([](const MilestoneRewardBannerClickSignal& signal) {
            log(EVENT_MILESTONE_REWARD_BANNER_CLICK, {{"accumulated_count", signal.SessionId}});
        }))
        .Add(signalBus.Subscribe<MilestoneRewardUnlockSignal>([](const MilestoneRewardUnlockSignal& signal) {
            log(EVENT_MILESTONE_REWARD_UNLOCK,
                {{"accumulated_count", signal.SessionId}, {"milestone", signal.Milestone}});
        }))
        .Add(
            signalBus.Subscribe<MilestoneRewardClaimedEventSignal>([](const MilestoneRewardClaimedEventSignal& signal) {
                log(EVENT_MILESTONE_REWARD_CLAIM, {{"accumulated_count", signal.SessionId},
                                                   {"milestone", signal.Milestone},
                                                   {"reward_type", signal.RewardType},
                                                   {"reward_id", signal.RewardId}});
            }))
        .Add(signalBus.Subscribe<MilestoneRewardFirstStartSignal>(&MilestoneRewardAnalytics::OnFirstStart));
}

void MilestoneRewardAnalytics::OnFirstStart(const MilestoneRewardFirstStartSignal& signal) {
    if (engine::ThePreferences().Int(PREFS_FIRST_START_KEY) == 1) return;
    AnalyticsHelper::LogNormalAnalyticMultipleKeyValue(EVENT_MILESTONE_REWARD_START,
                                                       {{"song_start", signal.SongStart}});
    engine::ThePreferences().SetInt(PREFS_FIRST_START_KEY, 1);
    engine::ThePreferences().Save();
}

}  // namespace game
