#include "game/gameplay/engine/PlayAnalytics.h"

#include "engine/files/Preferences.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/config/ConfigManager.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/kit/Singleton.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/player/inventory/Counter.h"
#include "game/sdk/playback/AnalyticsTrackingPlayback.h"
#include "game/sdk/playback/Session.h"
#include "game/session/GamePlaySceneController.h"
#include "game/songs/ConfigSongDataItem.h"

namespace game {
namespace {

constexpr std::array kThresholds{15};  // seconds heard
constexpr float kWorthTelling = 15;    // seconds played

}  // namespace

void PlayAnalytics::OnEnabled() {
    core_ = GamePlayCore::Instance();
    Listen(*core_, core_->OnGameStart, {this, &PlayAnalytics::OnGameStart});
    Listen(*core_, core_->OnReadyToPlay, {this, &PlayAnalytics::OnReadyToPlay});
}

void PlayAnalytics::OnDisabled() { StopListening(); }

void PlayAnalytics::OnReadyToPlay() {
    CreateSession();
    meStartDidLogged_ = isPausedByPlayer_ = false;
    AnalyticsHelper::LogSongStart(core_->Song(), "normal");
}

void PlayAnalytics::CreateSession() {
    session_ = std::make_shared<Session>(core_->Song());
    session_->NoteCount = static_cast<int>(core_->noteDatas().size());
    session_->position = [core = core_] { return core ? core->Sound().LastPosition() : 0; };
    session_->startOffset = static_cast<float>(session_->PlaybackPosition());
    if (GamePlaySceneController* controller = core_->SceneController()) controller->session = session_;
    GlobalService::Instance().SetCurrentSessionSongPlay(session_);
}

void PlayAnalytics::OnGameStart(int loop) { Start(DelayedAnalytics(loop)); }

// A step a frame, so that the first frames of a round have time for the round.
engine::Routine PlayAnalytics::DelayedAnalytics(int loop) {
    co_await engine::NextFrame();
    PlayerDataService& player = PlayerDataService::Instance();
    const ConfigSongDataItem& song = core_->Song();
    if (GlobalService::IsNewUser() && !player.IsTutorialDone()) {
        AnalyticsHelper::LogAnalyticDic("FN Tutorial_tap_successfully", {});
        AnalyticsHelper::LogNormalAnalytic("FN Song Start Tutorial", "From", "Origin");
        AnalyticsHelper::LogNormalAnalytic("FN Song Start All", "From", "Tutorial");
    }
    if (!player.IsTapStarted(song.id)) {
        player.SetTapStarted(song.id);
        AnalyticsHelper::LogSongTapStartUnique(song, "normal");
    }
    co_await engine::NextFrame();
    if (loop == 0) LogEventSongPlayed();
    co_await engine::NextFrame();
    engine::ThePreferences().Save();
}

void PlayAnalytics::LogEventSongPlayed() const {
    const ConfigSongDataItem& song = core_->Song();
    AnalyticsHelper::AddFirebaseSegmentTimeStart();
    const bool oneOfSeveral =
        Singleton::FeatureConfig().MultiDifficultyConfig.IsEnabled() && song.IsSongWithMultiDifficulty();
    const AnalyticsOptions option = ConfigManager::Instance().GameConfigsFrb().AnalyticOption();
    if (option != AnalyticsOptions::STANDARDIZED) AnalyticsHelper::LogNormalAnalytic("song_played", "from", "normal");
    if (option != AnalyticsOptions::OLD) {
        AnalyticsHelper::LogSongTapStart(song, oneOfSeveral ? "multi_difficulty" : "normal");
    }
    if (session_) session_->LogStart("song_start_first");
}

void PlayAnalytics::OnFrame() {
    if (!session_ || !core_->isPlaying) return;
    if (std::exchange(isPausedByPlayer_, false)) session_->Resume("app_resume_popup");
    CounterTime(static_cast<int>(session_->PlaybackPosition() - session_->startOffset));
    if (meStartDidLogged_ || TheCounter().time_played < kWorthTelling) return;
    meStartDidLogged_ = true;
    const bool isBattle = GlobalService::Instance().playmode != GAME_PLAY_MODE::NORMAL;
    AnalyticsHelper::Log_Me_Start(core_->Song(), isBattle ? "battle_mode" : "normal");
}

void PlayAnalytics::CounterTime(int seconds) {
    const auto next = static_cast<std::size_t>(session_->ThresholdIndex);
    if (next >= kThresholds.size() || seconds < kThresholds[next]) return;
    ++session_->ThresholdIndex;
    AnalyticsTrackingPlayback::Log_ThresholdHit(*session_, kThresholds[next] * 1000);
}

void PlayAnalytics::OnPausedByPlayer() {
    if (session_ && !std::exchange(isPausedByPlayer_, true)) session_->Pause("app_pause_popup");
}
void PlayAnalytics::OnAppPaused() {
    if (session_) session_->Pause("app_lost_focus");
}
void PlayAnalytics::OnAppResumed() {
    if (session_) session_->Resume("app_focus");
}

}  // namespace game
