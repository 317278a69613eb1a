// What happens around a play once it has begun, and where it leads when it is over.
#include "engine/files/Preferences.h"
#include "engine/time/Clock.h"
#include "game/ads/AdHelper.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/app/SceneManager.h"
#include "game/assets/moodchange/DynamicMoodchangeDataManager.h"
#include "game/config/ConfigManager.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/features/ScreenFeatures.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/kit/Singleton.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/composition/SceneSignals.h"
#include "game/kit/signals/SignalBus.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/sdk/playback/Session.h"
#include "game/session/GamePlaySceneController.h"
#include "game/session/endless/UIEndLessModePopup.h"
#include "game/songs/ConfigSongDataItem.h"
#include "game/tiles/Counter.h"

namespace game {
namespace {

bool IsAdOver(const AdsEvent& event) {
    return event.type == AdsEventType::INTER_SHOW_FAILED || event.type == AdsEventType::INTER_CLOSE ||
           event.type == AdsEventType::INTER_SHOW_NOTREADY;
}

// Before the player is asked to go on; not twice within a short time.
bool IsAdDue() {
    const GlobalService& global = GlobalService::Instance();
    const AdSongFail& setting = ConfigManager::Instance().GameConfigsFrb().ad_song_fail;
    const double since = (engine::DateTime::Now() - global.lastTimeShowedFSRevive).TotalSeconds();
    return global.playmode != GAME_PLAY_MODE::WEEKLY_CHALLENGE &&
           (!setting.isFSAdType() || since > setting.interval_end);
}

const char* From() { return GlobalService::Instance().isInChartList ? "ChartList" : "Single"; }

}  // namespace

// --- playing

void GamePlaySceneController::OnGameStarted(int loopCount) {
    if (std::exchange(ignoreFirstCb_, false) || loopCount > 0) return;
    EventSongStart();
    GamePlayCore::Instance().showBannerWhenStart = false;
}

void GamePlaySceneController::EventSongStart() {
    if (!GlobalService::IsNewUser()) return;
    if (PlayerDataService::Instance().IsTutorialDone()) {
        return AnalyticsHelper::LogNormalAnalytic("FN Song Start All", "From", From());
    }
    songPlayTime_ = 0;
    timeEventQueue_ = {15, 30, 45, 60, 90};
}

void GamePlaySceneController::OnFrame() {
    if (songPlayTime_ < 0 || timeEventQueue_.empty()) return;
    songPlayTime_ += engine::TheClock().delta;
    if (songPlayTime_ < timeEventQueue_.front()) return;
    const int mark = static_cast<int>(timeEventQueue_.front());
    timeEventQueue_.erase(timeEventQueue_.begin());
    AnalyticsHelper::LogAnalyticDic("FN_Song_" + std::to_string(mark) + "s", {});
}

// Songs without moods of their own change with the stars.
void GamePlaySceneController::onStarChanged(int star, bool) {
    const GlobalService& global = GlobalService::Instance();
    if (global.playmode != GAME_PLAY_MODE::NORMAL || songItem->IsBlueprint) return;
    if (star == 4 || star == 5 || global.IsMoodChangeAvailable()) return;
    MessageBus::Announce({MessageBusType::MoodChange, std::min(star, 4)});
}

void GamePlaySceneController::OnAppResumed() {
    GamePlayCore& core = GamePlayCore::Instance();
    if (!core.isEnded && isSetUp_) core.Continue();
}

// --- the end

void GamePlaySceneController::OnEndGame(const Message& message) { EndGame(message.data.Or(std::string("no_reason"))); }

void GamePlaySceneController::EndGame(const std::string& reason, bool isRestartFlow) {
    GamePlayCore* core = GamePlayCore::GetInstance(false);
    if (!core || std::exchange(isOver_, true)) return;
    core->Stop();
    DynamicMoodchangeDataManager::Instance().ReleaseAllLoadedSounds();
    if (PlayerDataService::Instance().forceTutorial) {
        engine::ThePreferences().SetInt("PREF_FORCE_TUTORIAL_STATE", 0);
        engine::ThePreferences().Save();
        return SceneManager::OpenScene(Scenes::MergeSceneUI_3);
    }
    if (session) session->Stop(reason);
    LogEnd();
    GlobalService& global = GlobalService::Instance();
    global.isRestartSession = isRestartFlow;
    global.actionPhaseThemes.clear();  // the next song begins with its own
    if (global.IsLavaQuestMode()) GoToEventScene();
    else GoToResultScene();
}

void GamePlaySceneController::LogEnd() {
    const Counter& counter = TheCounter();
    const bool isTutorialDone = PlayerDataService::Instance().IsTutorialDone();
    if (GlobalService::IsNewUser()) {
        if (!isTutorialDone) AnalyticsHelper::LogAnalyticDic("FN Song End Tutorial", {});
        AnalyticsHelper::LogNormalAnalytic("FN Song End All", "From", isTutorialDone ? From() : "Tutorial");
    }
    if (isTutorialDone) PlayerDataService::Instance().ArrangeSongBasedOnData();
    songPlayTime_ = -1;
    timeEventQueue_.clear();

    constexpr float kShortest = 15;  // seconds that make a play worth telling of
    AnalyticsHelper::LogSongResult(*songItem, "normal");
    if (counter.time_played <= kShortest) return;
    const float percent = static_cast<float>(counter.tile_hit) / static_cast<float>(notesData_.size()) * 100;
    AnalyticsHelper::Log_Me_Result(*songItem, counter.GetQuantity(Counter::KeyScore), percent, 0, "normal");
}

void GamePlaySceneController::GoToResultScene() {
    const auto& result = Singleton::FeatureConfig().SongResult;
    const bool isAtHome = PlayerDataService::Instance().IsTutorialDone() && result.IsEnabled() &&
                          result.Config().ResultCardLocation == ResultCardLocation::Home;
    if (!isAtHome) return SceneManager::OpenScene(Scenes::ResultUI);
    ConfigManager::Instance().SetCurrentSceneType(MergeSceneType::HOME);
    SceneManager::OpenScene(Scenes::MergeSceneUI_3);
}

void GamePlaySceneController::GoToEventScene() {
    if (signalBus_) {
        signalBus_->Fire(EventSongResultSignal{{.SongId = songItem->IdToString(), .Star = TheCounter().star}});
    }
    AdHelper::StartCoroutine_ShowFullAds("gameplay", {*this, [] { SceneManager::OpenScene(Scenes::LavaQuest); }});
}

// --- once more?

void GamePlaySceneController::ShowEndlessPopup(EndlessAnswers answers) { Start(AskForEndless(std::move(answers))); }

engine::Routine GamePlaySceneController::AskForEndless(EndlessAnswers answers) {
    co_await engine::EndOfFrame();
    canShowPopupAskEndless_ = false;
    if (!IsAdDue()) canShowPopupAskEndless_ = true;
    else {
        AdHelper::eventHook() += {this, &GamePlaySceneController::OnAdsEvent};
        AnalyticsHelper::LogScreenView("endless_mode");
        AdHelper::StartCoroutine_ShowFullAds("gameplay");
    }
    co_await engine::Until([this] { return canShowPopupAskEndless_; });
    if (answers.onFinishShowAds) answers.onFinishShowAds();
    IsEndLessPopupShowing = true;
    const auto end = [this](const engine::Delegate<void()>& answer) {
        return engine::Delegate<void()>(*this, [this, answer] {
            IsEndLessPopupShowing = false;
            answer();
        });
    };
    uiEndLessModePopup->Show({end(answers.onYes), end(answers.onNo), end(answers.onTimeOut), answers.onPlayMultiDiff});
    AnalyticsHelper::LogAnalyticDic("song_endless_mode_impression", {});
}

void GamePlaySceneController::OnAdsEvent(const AdsEvent& event) {
    if (!IsAdOver(event)) return;
    AdHelper::eventHook() -= {this, &GamePlaySceneController::OnAdsEvent};
    canShowPopupAskEndless_ = true;
}

}  // namespace game
