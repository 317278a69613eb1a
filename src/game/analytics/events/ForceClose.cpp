// A paused app may never come back, so each pause leaves a snapshot that the next run reports.
#include "engine/base/text/Text.h"
#include "engine/files/Preferences.h"
#include "engine/host/App.h"
#include "engine/scene/StartUp.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/analytics/AnalyticsValues.h"
#include "game/analytics/ScenePopupTracking.h"
#include "game/app/SceneManager.h"
#include "game/player/GlobalService.h"

namespace game {
namespace {

using engine::ThePreferences;

constexpr const char* kSong = "PREF_FORCE_CLOSE_SONG_RESULT";
constexpr const char* kScreen = "PREF_FORCE_CLOSE_SCENE_POPUP";
constexpr const char* kTutorial = "PREF_FORCE_TUTORIAL_STATE";
constexpr const char* kSongEvent = "song_force_close";

void Store(const char* key, std::string text) {
    ThePreferences().SetText(key, std::move(text));
    ThePreferences().Save();
}
void Forget(const char* key) {
    ThePreferences().Delete(key);
    ThePreferences().Save();
}

void WatchPauses() {
    engine::TheApp().pausing += [](bool paused) {
        if (!paused) return;
        if (SceneManager::IsInstanceValid()) AnalyticsHelper::StoreSongForceCloseParams();
        AnalyticsHelper::StoreSceneForceClose();
    };
}
AT_LOAD(engine::AtStart(engine::StartPhase::BeforeFirstScene, &WatchPauses));

}  // namespace

void AnalyticsHelper::StoreSongForceCloseParams() {
    const SongPtr song = IsInGameplay() ? GlobalService::Instance().CurrentSongPlay() : nullptr;
    if (!song) return;
    const char* mode = GetModeLog(*song) == "online" ? "battle_mode" : "normal";
    Store(kSong, ToJsonText(GetSongResultParams(*song, mode, kSongEvent, true)));
}

void AnalyticsHelper::StoreSceneForceClose() {
    std::string name = ScenePopupTracking::GetCurrentScenePopup();
    if (!engine::Trim(name).empty()) Store(kScreen, std::move(name));
}

void AnalyticsHelper::LogSongForceClose() {
    CheckLogForceTutorialForceClose();
    std::optional<AnalyticsParameters> snapshot = ParseParameters(ThePreferences().Text(kSong));
    if (!snapshot) return;
    NextCount(kSongEvent);
    LogAnalyticDic(kSongEvent, std::move(*snapshot));
    Forget(kSong);
}

void AnalyticsHelper::LogSceneForceClose() {
    const std::string screen = ThePreferences().Text(kScreen);
    if (engine::Trim(screen).empty()) return;
    LogNormal("screen_force_close", {{"screen", screen}});
    Forget(kScreen);
}

void AnalyticsHelper::CheckLogForceTutorialForceClose() {
    if (ThePreferences().Int(kTutorial) < 1) return;
    ThePreferences().SetInt(kTutorial, 0);
    LogAnalyticDic(kSongEvent, {{"accumulated_count", NextCount(kSongEvent)}, {"song_play_type", "tutorial_setting"}});
}

}  // namespace game
