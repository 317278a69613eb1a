#include "game/liveops/lavaquest/LavaQuestAnalytic.h"

#include "game/analytics/AnalyticsHelper.h"
#include "game/analytics/MyFireBaseAnalytic.h"

namespace game {
namespace {

constexpr const char *EVENT_BANNER_SHOW = "lava_banner_show", *EVENT_BANNER_CLICK = "lava_banner_click",
                     *EVENT_START_PU_SHOW = "lava_start_pu_show", *EVENT_START_PU_CLICK = "lava_start_pu_click",
                     *EVENT_TUT_PU_SHOW = "lava_tut_pu_show", *EVENT_TUT_PU_CLICK = "lava_tut_pu_click",
                     *EVENT_SCREEN_SHOW = "lava_screen_show", *EVENT_SCREEN_CLICK = "lava_screen_click",
                     *EVENT_SONG_LIST_LOAD = "lava_song_list_load", *EVENT_MILESTONE_RESULT = "lava_milestone_result",
                     *EVENT_REWARD_CLAIM = "lava_reward_claim", *EVENT_FINISH = "lava_finish";
constexpr const char *kSession = "lava_session_id", *kLocation = "location", *kAction = "action",
                     *kMilestone = "milestone", *kResult = "result";

}  // namespace

engine::Task<> LavaQuestAnalytic::InitAnalytic(engine::CancelToken) {
    co_await engine::Until([] { return MyFireBaseAnalytic::Instance().init; });
    MyFireBaseAnalytic::Instance().Whitelist.insert({EVENT_BANNER_SHOW, EVENT_BANNER_CLICK, EVENT_START_PU_SHOW,
                                                     EVENT_START_PU_CLICK, EVENT_TUT_PU_SHOW, EVENT_TUT_PU_CLICK,
                                                     EVENT_SCREEN_SHOW, EVENT_SCREEN_CLICK, EVENT_SONG_LIST_LOAD,
                                                     EVENT_MILESTONE_RESULT, EVENT_REWARD_CLAIM, EVENT_FINISH});
}

void LavaQuestAnalytic::LogEvent(Text eventName, AnalyticsParameters parameters) {
    const int count = AnalyticsHelper::GetAccumulatedCount(eventName);
    AnalyticsHelper::SetAccummulatedCount(eventName, count + 1);
    parameters["accumulated_count"] = count;
    AnalyticsHelper::LogNormalAnalyticMultipleKeyValue(eventName, std::move(parameters));
}

void LavaQuestAnalytic::LogBannerShow(int sessionId) const { LogEvent(EVENT_BANNER_SHOW, {{kSession, sessionId}}); }
void LavaQuestAnalytic::LogBannerClick(int sessionId, Text location) const {
    LogEvent(EVENT_BANNER_CLICK, {{kSession, sessionId}, {kLocation, location}});
}
void LavaQuestAnalytic::LogStartPopupShow(int sessionId, Text location) const {
    LogEvent(EVENT_START_PU_SHOW, {{kSession, sessionId}, {kLocation, location}});
}
void LavaQuestAnalytic::LogStartPopupClick(int sessionId, Text location, Text action) const {
    LogEvent(EVENT_START_PU_CLICK, {{kSession, sessionId}, {kLocation, location}, {kAction, action}});
}
void LavaQuestAnalytic::LogTutorialPopupShow(int sessionId, Text location) const {
    LogEvent(EVENT_TUT_PU_SHOW, {{kSession, sessionId}, {kLocation, location}});
}
void LavaQuestAnalytic::LogTutorialPopupClick(int sessionId, Text location, Text action) const {
    LogEvent(EVENT_TUT_PU_CLICK, {{kSession, sessionId}, {kLocation, location}, {kAction, action}});
}
void LavaQuestAnalytic::LogScreenShow(int sessionId, Text location) const {
    LogEvent(EVENT_SCREEN_SHOW, {{kSession, sessionId}, {kLocation, location}});
}
void LavaQuestAnalytic::LogScreenClick(int sessionId, int milestone, Text action) const {
    LogEvent(EVENT_SCREEN_CLICK, {{kSession, sessionId}, {kMilestone, milestone}, {kAction, action}});
}
// The songs are loaded before analytics accepts this event, so the report waits for that.
engine::Task<> LavaQuestAnalytic::LogSongListLoad(int sessionId, std::string result, std::string reason) {
    co_await engine::Until([] { return MyFireBaseAnalytic::Instance().Whitelist.contains(EVENT_SONG_LIST_LOAD); });
    LogEvent(EVENT_SONG_LIST_LOAD, {{kSession, sessionId}, {kResult, result}, {"reason", reason}});
}
void LavaQuestAnalytic::LogMilestoneResult(int sessionId, int milestone, Text result, Text songId) const {
    LogEvent(EVENT_MILESTONE_RESULT,
             {{kSession, sessionId}, {kMilestone, milestone}, {kResult, result}, {"song_id", songId}});
}
void LavaQuestAnalytic::LogRewardClaim(int sessionId, int levelClaimed, Text lavaReward) const {
    LogEvent(EVENT_REWARD_CLAIM, {{kSession, sessionId}, {"level_claimed", levelClaimed}, {"lava_reward", lavaReward}});
}
void LavaQuestAnalytic::LogFinish(int sessionId, int milestone, int durationMinutes, Text result) const {
    LogEvent(EVENT_FINISH,
             {{kSession, sessionId}, {kMilestone, milestone}, {"time", durationMinutes}, {kResult, result}});
}

}  // namespace game
