#include "game/session/GamePlaySceneController.h"

#include "engine/input/Input.h"
#include "engine/sound/AudioSource.h"
#include "engine/time/Clock.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/app/SceneManager.h"
#include "game/assets/moodchange/DynamicMoodchangeDataManager.h"
#include "game/audio/AudioEffectManager.h"
#include "game/config/ConfigManager.h"
#include "game/config/app/GameConfigModel.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/gameplay/engine/PlayAnalytics.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/logging/LogV2.h"
#include "game/liveops/content/ThemeItemHelper.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/player/inventory/Counter.h"
#include "game/player/inventory/ItemInventory.h"
#include "game/rewards/QuestManager.h"
#include "game/sdk/playback/Session.h"
#include "game/session/course/AdBreak.h"
#include "game/session/course/LoadingCurtain.h"
#include "game/session/course/PlayEntry.h"
#include "game/session/course/PlayExits.h"
#include "game/session/course/PlayLoading.h"
#include "game/session/endless/UIEndLessModePopup.h"
#include "game/session/loading/ChangeLoadingSong.h"
#include "game/session/losing/GamePlayLoseLogic.h"
#include "game/session/losing/Revival.h"
#include "game/session/start/ThemeSelection.h"
#include "game/songs/table/BuiltInSongs.h"
#include "game/songs/table/ConfigSongData.h"
#include "game/themes/shop/ThemeShop.h"
#include "game/tiles/start/TileStart.h"
#include "game/ui/images/ImageFactory.h"
#include "game/ui/views/ScreenCover.h"

namespace game {
namespace {

engine::PerRun<engine::Event<>> initialized;
engine::PerRun<engine::Event<float, const std::string&, bool>> loadingInfoUpdated;

// A play scene that is opened by itself, as developers do, has no chosen song.
SongPtr ChosenSong() {
    GlobalService& global = GlobalService::Instance();
    if (!global.CurrentSongPlay()) global.SetCurrentSongPlay(BuiltInSongs().records.at(0));
    return global.CurrentSongPlay();
}

void TakeSeveralFingers(bool on) {
    if (ConfigManager::Instance().GameConfigs().USING_CODE_ONOFF_MULTI_TOUCH) engine::TheInput().multiTouchEnabled = on;
}

}  // namespace

engine::Event<>& GamePlaySceneController::OnInitialized() { return *initialized; }
engine::Event<float, const std::string&, bool>& GamePlaySceneController::OnLoadingInfoUpdated() {
    return *loadingInfoUpdated;
}

// --- coming

void GamePlaySceneController::OnCreated() {
    loading->OnInfo += {*this, [this](float percent, const std::string& message, bool isError) {
                            if (isError) curtain->ShowFailure();
                            OnLoadingInfoUpdated()(percent, message, isError);
                        }};
    loading->OnReady += {this, &GamePlaySceneController::SetupGame};
    if (themeSelection) themeSelection->OnChosen += {this, &GamePlaySceneController::ChangeTileSet};
}

void GamePlaySceneController::OnEnabled() {
    SSController::OnEnabled();
    SceneManager::Instance().SceneLocation = SceneLocationForAnalytics::gameplay;
    AudioEffectManager::Instance().StopBG(true);
    RegisterEvents();
    Init();
}

void GamePlaySceneController::OnDisabled() {
    TakeSeveralFingers(false);  // menus take one at a time
    StopListening();
    GlobalService::Instance().isGamePlay = false;
}

void GamePlaySceneController::RegisterEvents() {
    GamePlayCore& core = GamePlayCore::Instance();
    Listen(core, core.OnGameStart, {this, &GamePlaySceneController::OnGameStarted});
    Listen(TileStart::onStartInCheckPoint(), {this, &GamePlaySceneController::OnStartFromCheckPoint});
    Listen(MessageBusType::EndGame, {this, &GamePlaySceneController::OnEndGame});
    Listen(MessageBusType::OnChangeBGGreen, {this, &GamePlaySceneController::CheckAndChangeBGGreen});
}

void GamePlaySceneController::Init() {
    TakeSeveralFingers(true);
    GlobalService& global = GlobalService::Instance();
    // From now on songs give experience. Whoever plays the tutorial again is no newcomer.
    const PlayerDataService& player = PlayerDataService::Instance();
    global.cacheIsTutorialDone = player.IsTutorialDone() || player.forceTutorial;
    global.currentGameDifficulty = GameDifficulty::Normal;
    global.isGamePlay = true;
    songItem = ChosenSong();
    loading->Begin(songItem);
    OnInitialized()();
}

void GamePlaySceneController::OnSet(const engine::Any&) {
    GlobalService::Instance().AddSongPlayedInDay();
    PlayEntry::LeaveMenusBehind();
    PlayEntry::CompleteRecord(*songItem);
}

void GamePlaySceneController::OnFirstFrame() {
    SSController::OnFirstFrame();
    const auto& flow = ConfigManager::Instance().GameConfigsFrb().TutorialFlow;
    ignoreFirstCb_ = flow && flow->phases;
    ChangeLoadingSong::SetCountIndexLoadingNormal();
    ChangeLoadingSong::SetCountLoadingChangeSong();
    PlayEntry::RememberBest(*songItem);
    PlayEntry::OfferPerfectArea();
}

void GamePlaySceneController::OnClick_Retry() { loading->Retry(); }
// Home takes a moment to come. A tap on the start tile must not begin a song meanwhile that home would then pay.
void GamePlaySceneController::OnClick_Home() {
    if (!std::exchange(isOver_, true)) exits->GoHome();
}

// --- playing

void GamePlaySceneController::OnGameStarted(int loopCount) {
    if (themeSelection) themeSelection->Hide();
    if (themeShop) themeShop->Hide();  // a change of theme would take the tiles away from a running song
    if (std::exchange(ignoreFirstCb_, false) || loopCount > 0) return;
    funnel_.EventSongStart(themeSelection ? themeSelection->ChosenName() : "");
    GamePlayCore::Instance().showBannerWhenStart = false;
    HideBanner();
}

void GamePlaySceneController::OnStartFromCheckPoint(int, int) const {
    if (startTile) startTile->Hide();
}

float GamePlaySceneController::GetCurrentAudioDuration() const {
    if (!loading->IsDone()) return 0;
    const auto length = static_cast<float>(GamePlayCore::Instance().source->Length());
    return (songItem->endTime > 0 ? songItem->endTime : length) - songItem->startTime;
}

void GamePlaySceneController::OnFrame() {
    funnel_.Pass(engine::TheClock().delta);
    if (GamePlayCore::Instance().isPlaying) {
        PlayerDataService::Instance().GetPlayerData().Inventory().ReduceBuffDuration();
    }
}

void GamePlaySceneController::OnAppResumed() {
    GamePlayCore& core = GamePlayCore::Instance();
    if (loading->IsDone() && !core.isEnded && !isOver_) core.Continue();
}

// A play with a shield asks whether to leave. Any other stops, and goes on the next time; before its start it is left,
// and so is a tutorial that was only played again, wherever that waits for a tap. It refuses another round.
void GamePlaySceneController::OnKeyBack() {
    GamePlayCore& core = GamePlayCore::Instance();
    if (isOver_) return;
    if (core.abtestShield) return core.ShowQuitShield();
    if (IsEndLessPopupShowing) return uiEndLessModePopup->Refuse();
    if (!loading->IsDone()) return curtain->OnKeyBack();
    if (core.isEnded || core.lockTap) return;
    if (core.IsPausedByInterupt()) return core.UnPauseInterup();
    if (core.isPlaying) {
        core.isPausedByInterupt = true;
        core.Pause();
        PlayAnalytics::Instance().OnPausedByPlayer();
    } else if (IsCoveredBy({Cover::ComingPopup, Cover::WaitingPopup})) {
        return;  // a lesson is about to open, for which the song waits; the next press closes it
    } else if (const PlayerDataService& player = PlayerDataService::Instance(); player.forceTutorial) {
        isOver_ = true;
        exits->LeaveForcedTutorial();
    } else if (TheCounter().time_played <= 0) {
        if (player.IsTutorialDone()) OnClick_Home();
    } else if (!Revival::IsAwaited() && GamePlayLoseLogic::Instance().GetLowestTile()) {
        core.isPausedByInterupt = true;  // it waited for a tap: the way out is shown again
    }
}

// --- once more?

void GamePlaySceneController::ShowEndlessPopup(engine::Delegate<void()> onFinishShowAds, EndlessAnswers answers) {
    AskForEndless(std::move(onFinishShowAds), std::move(answers));
}

engine::Task<> GamePlaySceneController::AskForEndless(engine::Delegate<void()> onFinishShowAds,
                                                      EndlessAnswers answers) {
    co_await engine::EndOfFrame();
    co_await adBreak->ShowEndlessModeAd();
    if (isOver_) co_return;
    if (onFinishShowAds) onFinishShowAds();
    IsEndLessPopupShowing = true;
    // Only the player who goes on finds the field again.
    answers.OnPlayEndlessMode = {*this, [this, play = answers.OnPlayEndlessMode] {
                                     IsEndLessPopupShowing = false;
                                     play();
                                 }};
    uiEndLessModePopup->Show(std::move(answers));
    AnalyticsHelper::LogAnalyticDic("song_endless_mode_impression", {});
}

// --- the end

void GamePlaySceneController::OnEndGame(const Message& message) { EndGame(message.data.Or(std::string("no_reason"))); }

engine::Task<> GamePlaySceneController::Restart() {
    co_await adBreak->ShowInterstitial();
    EndGame("user_failed", true);
}

void GamePlaySceneController::LeaveForHome() {
    leavesForHome_ = true;
    EndGame("user_quit", false);
}

void GamePlaySceneController::EndGame(const std::string& reason, bool isRestartFlow) {
    GamePlayCore* core = GamePlayCore::GetInstance(false);
    if (!core || std::exchange(isOver_, true)) return;
    ImageFactory::FlushMemory();
    DynamicMoodchangeDataManager::Instance().ReleaseAllLoadedSounds();
    ThemeItemHelper::ReleaseAll();
    core->Stop();
    PlayerDataService& player = PlayerDataService::Instance();
    if (player.forceTutorial) return exits->LeaveForcedTutorial();

    if (!TheCounter().ValidateAutoPlay()) LogV2::LogWarning("the counts of this play cannot be trusted");
    QuestManager::CountQuest(QuestType::AchieveScore, TheCounter().score, false);
    QuestManager::CountQuest(QuestType::PerfectStreak, TheCounter().perfect_streak, false);
    if (session) session->Stop(reason);
    funnel_.EventSongEnd(isRestartFlow);
    if (player.IsTutorialDone()) player.ArrangeSongBasedOnData();
    PlayFunnel::TriggerEndGameEvent(*songItem, core->noteDatas().size());

    GlobalService& global = GlobalService::Instance();
    global.isRestartSession = isRestartFlow;
    global.themePlayedLast = ThemeShop::themeSelected();
    global.actionPhaseThemes = isRestartFlow ? global.themePlayedLast : "";  // another song begins with its own
    if (global.IsLavaQuestMode()) exits->GoToEventScene();
    else if (leavesForHome_) exits->GoHomeWithPay();
    else if (isRestartFlow) exits->BeginAgain();
    else exits->GoToResultScene();
}

}  // namespace game
