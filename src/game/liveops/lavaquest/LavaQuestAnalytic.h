#pragma once
#include "engine/time/Task.h"
#include "game/kit/utilities/AnalyticsMiddlewarePipeline.h"

namespace game {

// The events of the lava quest for analytics. Each carries how many of its name there have been.
class LavaQuestAnalytic {
public:
    using Text = const std::string&;

    engine::Task<> InitAnalytic(engine::CancelToken token);  // over once analytics accepts these events

    void LogBannerShow(int sessionId) const;
    void LogBannerClick(int sessionId, Text location) const;
    void LogStartPopupShow(int sessionId, Text location) const;
    void LogStartPopupClick(int sessionId, Text location, Text action) const;
    void LogTutorialPopupShow(int sessionId, Text location) const;
    void LogTutorialPopupClick(int sessionId, Text location, Text action) const;
    void LogScreenShow(int sessionId, Text location) const;
    void LogScreenClick(int sessionId, int milestone, Text action) const;
    static engine::Task<> LogSongListLoad(int sessionId, std::string result, std::string reason);
    void LogMilestoneResult(int sessionId, int milestone, Text result, Text songId) const;
    void LogRewardClaim(int sessionId, int levelClaimed, Text lavaReward) const;
    void LogFinish(int sessionId, int milestone, int durationMinutes, Text result) const;

private:
    static void LogEvent(Text eventName, AnalyticsParameters parameters);
};

}  // namespace game
