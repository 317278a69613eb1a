#include "game/gameplay/engine/GamePlayCore.h"

#include "engine/base/text/ParseNumber.h"
#include "engine/draw/Camera.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/host/App.h"
#include "engine/input/Input.h"
#include "engine/sound/AudioSource.h"
#include "engine/space/BoxCollider.h"
#include "game/assets/moodchange/DynamicMoodchangeDataManager.h"
#include "game/config/ConfigManager.h"
#include "game/config/DeveloperSwitches.h"
#include "game/config/app/GameConfigModel.h"
#include "game/config/app/GameConst.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/features/JudgingFeatures.h"
#include "game/gameplay/engine/FieldCamera.h"
#include "game/gameplay/engine/GameplaySignals.h"
#include "game/gameplay/engine/IFeverModeController.h"
#include "game/gameplay/engine/IShieldActivation.h"
#include "game/gameplay/judging/ChangeSyncLineBaseOnTouch.h"
#include "game/gameplay/judging/pieces/SkipTileEffect.h"
#include "game/gameplay/tiles/ITileProvider.h"
#include "game/kit/Singleton.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/logging/LogV2.h"
#include "game/kit/signals/SignalBus.h"
#include "game/liveops/songrace/SongRaceManager.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/player/inventory/Counter.h"
#include "game/player/run/MultiplierSystem.h"
#include "game/session/GamePlaySceneController.h"
#include "game/session/losing/GameRewindHandler.h"
#include "game/songs/ConfigSongDataItem.h"
#include "game/songs/Stars.h"

namespace game {
namespace {

constexpr float kTileHeight = 4.8f;

const GameConfigModel& Constants() { return ConfigManager::Instance().GameConfigs(); }

}  // namespace

void GamePlayCore::Construct(SignalBus* signalBus, IPostGameplayHandler* postGameplayHandler) {
    signalBus_ = signalBus;
    postGameplayHandler_ = postGameplayHandler;
}

void GamePlayCore::OnCreated() {
    rig_ = cam->Owner().Parent();
    initialCameraPosition_ = rig_->Position();
    TileBase::SetCurrentCamera(cam.Get());
    rewindHandler_ = std::make_shared<GameRewindHandler>(*this);
    const SongRaceManager* race = SongRaceManager::Instance();
    IsFreeReviveSongRace = race && race->IsFreeRevive();
    isAutoPlay = GameConst::OfRun().isPlayAuto || developer::Has(developer::kAutoPlay);
    hitBoxes_.ReadOptions();
    SetCurrentScale(1);
}

void GamePlayCore::OnFirstFrame() {
    DynamicMoodchangeDataManager::Instance().PreloadSoundAsync(DynamicMoodchangeDataManager::NameForThisPlay(), true);
    const GAME_PLAY_MODE mode = GlobalService::Instance().playmode;
    if (!shield || (mode != GAME_PLAY_MODE::NORMAL && mode != GAME_PLAY_MODE::DAILY_QUEST)) return;
    abtestShield = true;
    shield->Setup();
    newShieldGameplay = shield->NewGameplay();
}

void GamePlayCore::OnEnabled() {
    AlignTiles();
    engine::TheApp().focusLost += {this, &GamePlayCore::OnFocusLost};
    if (!signalBus_) return;
    signalBus_->Subscribe<SongEndEffectSignal>({this, &GamePlayCore::OnSongEndEffectSignal});
    signalBus_->Subscribe<PerfectLineSnapSignal>({this, &GamePlayCore::OnPerfectLineSnap});
}

void GamePlayCore::OnDisabled() {
    Stop();
    engine::TheApp().focusLost -= {this, &GamePlayCore::OnFocusLost};
    if (!signalBus_) return;
    signalBus_->Unsubscribe<SongEndEffectSignal>({this, &GamePlayCore::OnSongEndEffectSignal});
    signalBus_->Unsubscribe<PerfectLineSnapSignal>({this, &GamePlayCore::OnPerfectLineSnap});
}

void GamePlayCore::AlignTiles() {
    const Vec3 middle = rig_->Position();
    const float height = cam->orthographicSize, width = height * std::min(cam->Aspect(), FieldCamera::kWidestField);
    left->SetPosition(middle - Vec3(width, 0, 0));
    right->SetPosition(middle + Vec3(width, 0, 0));
    bottom->SetPosition(middle - Vec3(0, height, 0));
    top->SetPosition(middle + Vec3(0, height, 0));
    const float share = ChangeSyncLineBaseOnTouch::ChosenHeight();
    perfectLine->SetPosition(middle + Vec3(0, height * (2 * share - 1), 0));
    syncLine->SetPosition(perfectLine->Position());
    tileSizeX = width * 2 / MAX_LANE;
    tileSizeY = kTileHeight;
    OnLaneSizeCalculated();
}

float GamePlayCore::GetXByLane(int lane) const {
    return left->Position().x + tileSizeX * static_cast<float>(lane) + tileSizeX / 2;
}

void GamePlayCore::CalculateHitBox() { hitBoxes_.Calculate(tileSizeX, tileSizeY, currentLoop); }

void GamePlayCore::SetTilePrefabs(Tiles& tilePrefabs) { TileProvider->SetTilePrefabs(tilePrefabs); }

void GamePlayCore::Setup(std::shared_ptr<ConfigSongDataItem> song, NoteList notes, engine::Ref<engine::Clip> clip,
                         NoteList notesTut) {
    const GlobalService& session = GlobalService::Instance();
    const PlayerDataService& player = PlayerDataService::Instance();
    song_ = std::move(song);
    notes_ = std::move(notes);
    notesTut_ = std::move(notesTut);
    moodMap_ = session.moodMapListNew;
    MultiplierSystem::Instance().BoostedMultiplier = 0;
    source->SetClip(clip);
    sceneController_ = engine::TheWorld().FindAny<GamePlaySceneController>();
    backCollider->SetEnabled(!TheDeveloperSwitches().useTouchAssistant);
    spawner_.checkOverlapped = session.checkOverlappedNotes;
    isTutorialDone = player.IsTutorialDone();
    if (tutorialObj) tutorialObj->SetActive(player.forceTutorial);

    speed_.SetTracks(song_->str_SongClip, song_->str_SongSpeed, song_->songName);
    speed_.SetBigTiles(notes_);
    speed_.SetBeginSpeed(*song_, song_->beginDistanceBySecond, tileSizeY);
    SetCurrentScale(song_->gameSpeedBegin);
    didFirstStartProcessed_ = false;
    currentLoop = 0;
    sound_.BeginAnew();
    CalculateHitBox();
    OnGameSetUp();
    OnReadyToPlay();
    MessageBus::Announce({MessageBusType::GameplaySetupCompleted, {}});

    spawner_.indexTile = -1;
    StartClocks();
    previousPerfectLineY_ = perfectLine->Position().y;
    LogV2::Log("GamePlayCore setup tile");
    if (signalBus_) signalBus_->Fire(ArtistCollectionGameplaySetupSignal{notes_});
    SpawnNewTiles();
    sound_.UpdateDelaySync();
}

void GamePlayCore::OnTileSetup(TileBase& tile) {
    if (signalBus_ && tile.noteData) {
        signalBus_->Fire(
            TileSetupSignal{tile.noteData, tile.Owner(), tile.globalIndex, tile.tileSizeX, tile.tileSizeY});
    }
    OnTile_Setup(tile);
}

// What should have been hit while the line jumped is taken off.
void GamePlayCore::OnPerfectLineSnap(const PerfectLineSnapSignal& signal) {
    const float jump = signal.SnapWorldPosition.y - std::exchange(previousPerfectLineY_, signal.SnapWorldPosition.y);
    if (activeTiles.empty()) return;
    const auto middleOf = [this](const TileBase& tile) { return tile.Position().y + tileSizeY / 2; };
    const auto& settings = Singleton::FeatureConfig().PerfectLineGuideline.Config();
    const float margin = std::max(0.0f, settings.MisSyncedNoteRemoveAggressiveness);
    const float last = middleOf(*activeTiles.back());
    const float from = std::min(last, last + jump) - margin, to = std::max(last, last + jump) + margin;
    for (std::size_t i = activeTiles.size(); i-- > 0;) {
        TileBase& tile = *activeTiles[i];
        if (middleOf(tile) < from || middleOf(tile) > to) continue;
        if (signalBus_) signalBus_->Fire(MisSyncedNoteRemovedSignal{tile});
        notesToRemove.push_back(tile);
    }
}

void GamePlayCore::OnSongEndEffectSignal(const SongEndEffectSignal& signal) { isEffectPlaying_ = signal.IsPlaying; }

void GamePlayCore::SetCurrentScale(float scale) {
    speed_.scale = scale;
    OnChangeCurrentScale(scale);
}

void GamePlayCore::SetCurrentScale(const std::string& text) {
    const auto scale = engine::ParseNumber<float>(text);
    if (scale && *scale > 0) SetCurrentScale(*scale);
    else LogV2::LogWarning("no speed for a round: " + text);
}

// --- touches, losing and going on

void GamePlayCore::OnPointerDown(const engine::PointerEvent& event) {
    if (isEnded) return;
    engine::Entity* invitation = noteResume ? noteResume->Owner().Parent() : nullptr;
    if (invitation) invitation->SetActive(false);
    if (!isPlaying && isPausedByInterupt) return UnPauseInterup();
    TheCounter().touches += static_cast<int>(engine::TheInput().Touches().size());
    OnBackgroundTapped(event.press.world);
    taps_.TapBackground(event.press.world);
}

void GamePlayCore::Continue() {
    isEnded = false;
    OnContinueGame();
}

void GamePlayCore::SetRewindContext(const OnLoseProcessContext& context) { rewindHandler_->SetRewindContext(context); }
void GamePlayCore::StartRewind() { rewindHandler_->StartRewindGame(); }

void GamePlayCore::StartWaitingForStartShield(engine::Ref<TileBase> lowestTile) {
    Start(taps_.StartWaitingForStartShield(lowestTile));
}

void GamePlayCore::ShowQuitShield() {
    if (abtestShield) shield->QuitGameplay();
}

void GamePlayCore::PlaySkipEffect() {
    SkipTileEffect* effect = SkipTileEffect::Instance();
    if (!effect) return;
    effect->Setup({.cameraSpeed = currentCameraSpeed, .scale = CurrentScale()}, *TileProvider);
    effect->Play();
}

void GamePlayCore::CheckFeverModeCond() {
    if (fever) fever->CheckFeverModeCondition(TheCounter().current_perfect_streak);
}

// --- questions

float GamePlayCore::getDistantPerfect() const { return tileSizeY * Constants().FACTOR_PERFECT; }
float GamePlayCore::getDistantGreat() const { return tileSizeY * Constants().FACTOR_GREAT; }
float GamePlayCore::getDistantGood() const { return tileSizeY * Constants().FACTOR_GOOD; }

HitPrecision GamePlayCore::Judge(float distance, float margin) const {
    if (distance <= getDistantPerfect() + margin) return HitPrecision::PERFECT;
    if (distance <= getDistantGreat() + margin) return HitPrecision::GREAT;
    return distance <= getDistantGood() + margin ? HitPrecision::GOOD : HitPrecision::BAD;
}

bool GamePlayCore::IsInFeverMode() const { return fever && fever->IsInFeverMode(); }
bool GamePlayCore::isActiveShield() const { return abtestShield && shield && shield->IsActive(); }
bool GamePlayCore::IsReviveTileShowing() const { return sceneController_ && sceneController_->bIsReviveTileShowing; }
bool GamePlayCore::CanShowBanner() const { return isTutorialDone && (IsReviveTileShowing() || showBannerWhenStart); }

bool GamePlayCore::GetVFXState(VfxId id) const {
    const auto found = vfxStates_.find(id);
    return found == vfxStates_.end() || found->second;
}

GamePlayCore::Tiles GamePlayCore::GetActiveTilesByType(NoteDataType type) const {
    Tiles found;
    std::copy_if(activeTiles.begin(), activeTiles.end(), std::back_inserter(found),
                 [&](const auto& tile) { return tile->noteData->type == type; });
    return found;
}

bool GamePlayCore::IsItBigTile() const {
    constexpr float kMargin = 0.2f;
    const float now = elapsedTime * CurrentScale();
    return std::any_of(notes_.begin(), notes_.end(), [&](const NotePtr& note) {
        return note->type == NoteDataType::Big_Tile && now >= note->timeAppearScaleApplied - kMargin &&
               now <= note->timeAppearScaleApplied + note->durationScaleApplied;
    });
}

int GamePlayCore::GetSongCompletionPercentage() const {
    if (TheCounter().star >= kStars) return 100;
    const auto count = static_cast<float>(std::max<std::size_t>(1, notes_.size()));
    return std::min(100, static_cast<int>(std::ceil(100 * static_cast<float>(TheCounter().tile_hit) / count)));
}

}  // namespace game
