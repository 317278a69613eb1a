// How a song is played: its rounds from start to end, and what happens in each frame of one.
#include "engine/base/math/Random.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/sound/AudioSource.h"
#include "engine/time/Clock.h"
#include "game/ads/AdsHelperV2.h"
#include "game/config/DeveloperSwitches.h"
#include "game/config/features/FeatureConfig.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/gameplay/engine/GameplaySignals.h"
#include "game/gameplay/engine/IShieldActivation.h"
#include "game/gameplay/tiles/ITileOverlayProvider.h"
#include "game/gameplay/tiles/ITileProvider.h"
#include "game/kit/Singleton.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/logging/LogV2.h"
#include "game/kit/signals/SignalBus.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/player/inventory/Counter.h"
#include "game/player/run/MultiplierSystem.h"
#include "game/rewards/QuestManager.h"
#include "game/session/GamePlaySceneController.h"
#include "game/session/handlers/IPostGameplayHandler.h"
#include "game/session/losing/GamePlayLoseLogic.h"
#include "game/session/losing/GameRewindHandler.h"
#include "game/songs/ConfigSongDataItem.h"
#include "game/tiles/NoctaviaGameplayData.h"
#include "game/tiles/start/TileStart.h"
#include "game/ui/TovHelpers.h"

namespace game {
namespace {

constexpr float kStall = 0.04f;      // seconds by which the tiles are behind the song, so that presses cannot be judged
constexpr float kLost = 0.15f;       // seconds behind, from which on they do not catch up: the song goes back to them
constexpr float kLastStar = 0.1f;    // seconds after a part of a clip, in which its last star is earned
constexpr float kLongestOutro = 15;  // seconds; a longer one means that the clip holds the song twice

template <class Signal>
void Tell(SignalBus* bus, const Signal& signal) {
    if (bus) bus->Fire(signal);
}

// After a frame that took long. A shorter delay is made up for within some frames.
bool IsBehind(float seconds) {
    const engine::Clock& clock = engine::TheClock();
    return clock.Behind() > seconds * clock.scale;
}

// The last picture of a play that was left is still seen for a moment, and takes taps.
bool IsLeft(const GamePlayCore& core) { return core.SceneController() && core.SceneController()->IsOver(); }

}  // namespace

// --- a frame

void GamePlayCore::OnFrame() {
    if (!isPlaying || isEnded) return;
    const float deltaTime = engine::TheClock().smoothDelta;
    const bool hasLostTheSong = IsBehind(kLost);
    TheCounter().time_played += deltaTime;
    NoctaviaGameplayData::Instance().timeInGamePlay += deltaTime;  // until a result adds it up
    accumulatedDeltaTimeCurrentLoop += deltaTime;
    if (IsRoundComplete()) return EndRound();

    Scroll(deltaTime);
    if (hasLostTheSong) WaitOutStall();
    sound_.StartWhenDue();
    UpdateActiveTiles(deltaTime);
    RecycleTiles();
    if (abtestShield) shield->CountDownShield(deltaTime);
    SpawnNewTiles();
    if (activeTiles.empty()) EndLastTile();
}

bool GamePlayCore::HasStalled() { return IsBehind(kStall); }

// The player could not see the tiles meanwhile. So they do not race after the song: the song comes back to them.
void GamePlayCore::WaitOutStall() {
    engine::TheClock().ResetSmoothing();
    sound_.needSyncAudio = true;
    sound_.SyncAudioTime();
}

void GamePlayCore::Scroll(float deltaTime) {
    const double before = elapsedTime;
    elapsedTime += deltaTime;
    // High up a float is coarse: what it cannot take now goes into the next step.
    const Vec3 place = rig_->Position();
    const double y = place.y + speed_.Distance(before, elapsedTime) + restOfWay_;
    rig_->SetPosition({place.x, static_cast<float>(y), place.z});
    restOfWay_ = y - static_cast<float>(y);
    speed_.FollowTempo(elapsedTime);
    currentCameraSpeed = speed_.GetCameraSpeed(speed_.Base(), elapsedTime);
}

void GamePlayCore::UpdateActiveTiles(float deltaTime) {
    const float bottomY = bottom->Position().y;
    for (std::size_t i = 0; i < activeTiles.size(); ++i) {
        TileBase& tile = *activeTiles[i];
        tile.UpdatePosition(deltaTime, currentCameraSpeed);
        if (isAutoPlay && tile.reachedSyncThisFrame) {
            if (taps_.ShoudBeCountAsHit(tile)) tile.Hit(syncLine->Position());
            else tile.reachedSync = false;  // a larger one before it is not there yet: once more in the next frame
        }
        if (!tile.isHit && !tile.isShieldHit && tile.IsTouchableAreaOutOfScreen(bottomY)) {
            if (!taps_.CheckShieldStatus()) return taps_.TileGoesOutOfScreen(tile);
            if (newShieldGameplay) tile.ShieldHit(tile.Position());
            else tile.Hit(syncLine->Position());
            TheCounter().current_perfect_streak = 0;
            CheckFeverModeCond();
        }
        if (tile.IsTotallyOutOfScreen(bottomY)) notesToRemove.push_back(tile);
    }
}

void GamePlayCore::RecycleTiles() {
    for (const auto& tile : std::exchange(notesToRemove, {})) {
        if (tile) ReuseTile(*tile);
    }
}

void GamePlayCore::ReuseTile(TileBase& tile) {
    if (std::erase(activeTiles, &tile) == 0) return;  // it has gone back already
    if (TileProvider) TileProvider->ReuseTile(tile);
}

void GamePlayCore::EndLastTile() {
    if (std::exchange(isEndLastTile, true)) return;
    OnGameEndRound(currentLoop);
    postGameplayHandler_->HandleRoundEnd(*this, currentLoop);
}

// --- a round

bool GamePlayCore::StartGame() {
    if ((isPlaying && !isEnded) || notes_.empty() || (sceneController_ && sceneController_->IsOver())) return false;
    if (!sound_.HasSound()) {
        LogV2::LogWarning("can't found audio clip");
        return false;
    }
    Tell(signalBus_, GamePlayStartSignal());
    lanes_.ForgetCompanions();
    taps_.firstHit = false;
    sound_.Prepare();
    currentAudioLength = RoundLength();
    isPlaying = true;
    isEnded = false;
    OnGameStart(currentLoop);
    MessageBus::Announce({MessageBusType::MoodChange, 0});
    ProcessFirstStart();
    if (uiBoost) uiBoost->SetActive(false);
    sound_.SetStartPoint();
    engine::TheClock().ResetSmoothing();
    AdsHelperV2::HideBanner(true);
    return true;
}

float GamePlayCore::RoundLength() const {
    const float end = (song_->endTime > 0 ? song_->endTime : static_cast<float>(sound_.Length())) - song_->startTime;
    const float lastNote = notes_.back()->timeAppearScaleApplied + notes_.back()->durationScaleApplied;
    const bool twice = !song_->IsHaveStartEndTime() && end > lastNote + kLongestOutro && end / 2 >= lastNote;
    return (twice ? end / 2 : end) / CurrentScale();
}

bool GamePlayCore::IsRoundComplete() const {
    const bool isPartOver = song_->endTime > 0 && source->Time() >= song_->endTime + kLastStar;
    return isPartOver || accumulatedDeltaTimeCurrentLoop >= currentAudioLength + endLoopTime;
}

void GamePlayCore::ProcessFirstStart() {
    if (std::exchange(didFirstStartProcessed_, true)) return;
    OnGameFirstStart();
    if (TheDeveloperSwitches().SkipTutorialReviveCheck) PlayerDataService::Instance().SetTutorialDone(true);
    if (!song_->artistId.empty()) QuestManager::CheckQuestForArtist(song_->artistId);
    if (Singleton::FeatureConfig().MilestoneRewardConfig.IsEnabled()) {
        Tell(signalBus_, MilestoneRewardSongStartedSignal());
    }
}

void GamePlayCore::EndRound() {
    Stop();
    postGameplayHandler_->ProcessResult(*this);
    Start(WaitEffectThenNextLoop());
}

engine::Routine GamePlayCore::WaitEffectThenNextLoop() {
    co_await engine::Until([this] { return !isEffectPlaying_; });
    if (isTutorialDone) postGameplayHandler_->HandleSongComplete(*this);
    else MessageBus::Announce({MessageBusType::EndGame, "end_tutorial"});
}

void GamePlayCore::RestartLoop() {
    SetCurrentScale(CurrentScale() + song_->gameSpeedIncrease);
    ++currentLoop;
    StartClocks();
    StartGame();
    isEndLastTile = false;
}

// The first note is due when the lead-in is over.
void GamePlayCore::StartClocks() {
    spawner_.StartRound();
    elapsedTime = notes_.front()->timeAppearScaleApplied / CurrentScale() - kLeadIn;
    accumulatedDeltaTimeCurrentLoop = 0;
    speed_.GoTo(elapsedTime);  // the tempo always follows from the note clock
    currentCameraSpeed = speed_.Base();
    syncLine->SetPosition({syncLine->Position().x, perfectLine->Position().y, syncLine->Position().z});
}

void GamePlayCore::Stop() {
    sound_.Stop();
    isPlaying = false;
    CleanUpTiles();
    OnAudioPause();
    OnEndGame();
}

void GamePlayCore::CleanUpTiles() {
    notesToRemove = activeTiles;
    RecycleTiles();
    activeTiles.clear();
    lanes_.Forget();
}

bool GamePlayCore::SkipOneLoop() {
    IsSkipping = isAutoPlay = true;
    engine::TheClock().scale = 5;
    return StartGame();
}

void GamePlayCore::FakeDieOnline() {
    isAutoPlay = false;
    MessageBus::Announce({MessageBusType::FakeDieOnline, {}});
}

void GamePlayCore::QuitGame() { MessageBus::Announce({MessageBusType::EndGame, "user_quit"}); }

void GamePlayCore::SkipTutorial() {
    PlayerDataService::Instance().tempTutorial2Step = 2;
    speed_.SetBeginSpeed(*song_, song_->beginDistanceBySecond, tileSizeY);
    SetCurrentScale(song_->gameSpeedBegin);
    if (abtestShield) noteStartClicked = true;
    isEndLastTile = false;
    StartGame();
}

void GamePlayCore::ReplayGame() {
    Stop();
    TheCounter().Clear();
    MultiplierSystem::Instance().BoostedMultiplier = 0;
    isEnded = noteStartClicked = isPausedByInterupt = isEndLastTile = didFirstStartProcessed_ = false;
    taps_.firstHit = false;
    endLoopTime = 0;
    currentLoop = 0;
    spawner_.indexTile = -1;
    sound_.BeginAnew();
    if (abtestShield) shield->Setup();
    if (uiBoost) uiBoost->SetActive(false);
    SetCurrentScale(song_->gameSpeedBegin);
    rig_->SetPosition(initialCameraPosition_);
    StartClocks();
    if (Singleton::FeatureConfig().MilestoneRewardConfig.IsEnabled()) {
        Tell(signalBus_, MilestoneRewardSongStartedSignal());
    }
    SpawnNewTiles();
    if (sceneController_) sceneController_->OfferStart();
    OnReadyToPlay();
    MessageBus::Announce({MessageBusType::GameplaySetupCompleted, {}});
    MessageBus::Announce({MessageBusType::MoodChange, 0});
}

void GamePlayCore::ReloadTileSet() {
    if (sceneController_) sceneController_->ReloadTileSet();
    if (TileOverlayProvider) TileOverlayProvider->InitInitialOverlayTilePool(1);
    for (const auto& tile : std::exchange(activeTiles, {})) engine::Destroy(tile->Owner());
    spawner_.StartRound();
    SpawnNewTiles();
}

// --- interruptions

void GamePlayCore::Pause() {
    sound_.Pause();
    isPlaying = false;
    OnAudioPause();
}

void GamePlayCore::Resume(TileBase* tile) {
    if (IsLeft(*this)) return;
    const bool online = GlobalService::Instance().playmode == GAME_PLAY_MODE::ONLINE;
    if (abtestShield && !online && !noteStartClicked) return;
    isPlaying = true;
    isPausedByInterupt = false;
    if (noteResume) noteResume->Owner().Parent()->SetActive(false);
    OnAudioResume();
    sound_.Resume();
    if (tile) Tell(signalBus_, ReviveContinueSignal{tile->Position()});
}

engine::Routine GamePlayCore::SeekAudioToFirstNote(double wait) {
    co_await engine::Seconds(wait);
    if (notes_.empty()) co_return;
    const double first = sound_.FirstNote();
    source->SetTime(first);
    LogV2::Log("SeekAudioToFirstNote: " + std::to_string(first));
}

// The tap on the tile that waits on the line does the rest.
void GamePlayCore::UnPauseInterup() {
    if (IsLeft(*this)) return;
    isPausedByInterupt = false;
    Continue();
    const auto* losing = GamePlayLoseLogic::GetInstance(false);
    if (!losing || !losing->GetLowestTile()) Resume();
}

void GamePlayCore::OnAppPaused() {
    if (lockTap) rewindHandler_->wasInterrupted = true;
    if (!isPlaying || isEnded) return;
    isPausedByInterupt = true;
    Pause();
}

void GamePlayCore::OnFocusLost() {
    const bool wasPlaying = isPlaying && !isEnded;
    OnAppPaused();
    if (wasPlaying) OnAppResumed();
}

// The player finds the invitation to go on, if there is something to go on with.
void GamePlayCore::OnAppResumed() {
    if (isEnded || !IsPausedByInterupt()) return;  // a round that is over waits for none
    const bool nothingToTap =
        activeTiles.empty() ? taps_.firstHit : top->Position().y - activeTiles[0]->Position().y < tileSizeY;
    if (nothingToTap) ShowResumeNote();
}

void GamePlayCore::ShowResumeNote() {
    if (!noteResume) return;
    engine::Entity& invitation = *noteResume->Owner().Parent();
    TovHelpers::SetSize(*noteResume, tileSizeX, tileSizeY);
    const float height = noteResume->WorldBounds().Size().y;
    const float x = GetXByLane(engine::TheRandom().Int(0, MAX_LANE));
    invitation.SetPosition({x, perfectLine->Position().y - height / 2, 0});
    invitation.SetActive(true);
}

}  // namespace game
