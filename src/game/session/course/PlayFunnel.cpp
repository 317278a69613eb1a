#include "game/session/course/PlayFunnel.h"

#include "engine/base/text/Text.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/config/abtest/ConfigABThemeSelection.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/player/inventory/Counter.h"
#include "game/songlists/suggestions/TutorialSegmentEvents.h"

namespace game {
namespace {

constexpr std::array kMarks{15, 30, 45, 60, 90};
constexpr float kShortest = 15;  // seconds that make a play worth telling of

bool IsInTutorial() { return !PlayerDataService::Instance().IsTutorialDone(); }
const char* From() {
    return IsInTutorial() ? "Tutorial" : GlobalService::Instance().isInChartList ? "ChartList" : "Single";
}

}  // namespace

void PlayFunnel::EventSetUpGame() {
    if (IsInTutorial() && GlobalService::IsNewUser()) AnalyticsHelper::LogAnalyticDic("FN Tutorial Start", {});
}

void PlayFunnel::EventSongStart(const std::string& tileSet) {
    if (GlobalService::IsNewUser() && IsInTutorial()) {
        songPlayTime_ = 0;
        timeEventQueue_ = kMarks;
    } else if (GlobalService::IsNewUser()) {
        AnalyticsHelper::LogNormalAnalytic("FN Song Start All", "From", From());
    }
    if (ConfigABThemeSelection::RunsEither()) {
        AnalyticsHelper::LogNormalAnalytic("theme_start", "name",
                                           engine::ToLower(tileSet.empty() ? "DEFAULT" : tileSet));
    }
}

void PlayFunnel::Pass(float seconds) {
    if (timeEventQueue_.empty()) return;
    songPlayTime_ += seconds;
    const int mark = timeEventQueue_.front();
    if (songPlayTime_ < static_cast<float>(mark)) return;
    timeEventQueue_ = timeEventQueue_.subspan(1);
    AnalyticsHelper::LogAnalyticDic("FN_Song_" + std::to_string(mark) + "s", {});
}

void PlayFunnel::EventSongEnd(bool isRestartFlow) {
    if (GlobalService::IsNewUser()) {
        if (IsInTutorial()) AnalyticsHelper::LogAnalyticDic("FN Song End Tutorial", {});
        AnalyticsHelper::LogNormalAnalytic("FN Song End All", "From", From());
    }
    timeEventQueue_ = {};
    if (IsInTutorial() && !isRestartFlow) TutorialSegmentEvents::RaiseTutorialSongCompleted();
}

void PlayFunnel::TriggerEndGameEvent(const ConfigSongDataItem& song, std::size_t notes) {
    const Counter& counter = TheCounter();
    AnalyticsHelper::AddFirebaseSegmentTimeEnd();
    AnalyticsHelper::LogSongResult(song, "normal");
    if (counter.time_played <= kShortest) return;
    const float percent = static_cast<float>(counter.tile_hit) / static_cast<float>(notes) * 100;
    AnalyticsHelper::Log_Me_Result(song, counter.GetQuantity(Counter::KeyScore), percent, 0, "normal");
}

}  // namespace game
