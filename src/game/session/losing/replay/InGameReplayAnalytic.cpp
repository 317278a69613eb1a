#include "game/session/losing/replay/InGameReplayAnalytic.h"

#include "game/analytics/AnalyticsHelper.h"
#include "game/analytics/MyFireBaseAnalytic.h"
#include "game/session/losing/Revival.h"

namespace game {
namespace {

constexpr const char *kSegmentEvent = "replay_segment_trigger", *kImpressionEvent = "song_retry_impression";

}  // namespace

InGameReplayAnalytic::InGameReplayAnalytic() {
    MyFireBaseAnalytic::Instance().Whitelist.insert({kSegmentEvent, kImpressionEvent});
}

void InGameReplayAnalytic::LogEventSegmentConditionMet(const char* segment) const {
    AnalyticsHelper::LogNormalAnalytic(kSegmentEvent, "segment", segment);
}

void InGameReplayAnalytic::LogEventReplayButtonImpression() const {
    AnalyticsHelper::LogEventWithAccummulatedUpdate(kImpressionEvent, {});
}

void InGameReplayAnalytic::LogEventReplayButtonClicked() const { Revival::LogOption("fail_replay"); }

}  // namespace game
