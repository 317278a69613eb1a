#include "game/tiles/guideline/PerfectLineSnappingAnalytics.h"

#include "game/analytics/AnalyticsHelper.h"
#include "game/analytics/MyFireBaseAnalytic.h"
#include "game/analytics/SongSessionId.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/songs/ConfigSongDataItem.h"

namespace game {
namespace {

constexpr const char* kEvent = "snap_perfect";

}  // namespace

engine::Routine PerfectLineSnappingAnalytics::Setup() {
    co_await engine::Until([] { return MyFireBaseAnalytic::Instance().init; });
    MyFireBaseAnalytic::Instance().Whitelist.insert(kEvent);
}

void PerfectLineSnappingAnalytics::LogSnap() {
    const GamePlayCore& core = GamePlayCore::Instance();
    const char* difficulty = engine::TypeOf<SongDifficulty>().Name(static_cast<int>(core.Song().songDifficulty));
    AnalyticsHelper::LogEventWithAccummulatedUpdate(kEvent, {{"song_id", core.Song().IdToString()},
                                                             {"song_session_id", SongSessionId()},
                                                             {"difficulty", difficulty ? difficulty : ""}});
}

}  // namespace game
