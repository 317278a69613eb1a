// How a loaded song becomes a play that waits for its first tap.
#include "engine/draw/SpriteRenderer.h"
#include "engine/motion/TweenValue.h"
#include "engine/sound/SongPlayer.h"
#include "engine/ui/CanvasGroup.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/features/PlayFeatures.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/gameplay/judging/score/IncreaseScoreInGame.h"
#include "game/gameplay/judging/score/StarCrownManager.h"
#include "game/gameplay/tiles/TileStart.h"
#include "game/kit/Singleton.h"
#include "game/kit/signals/SignalBus.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/session/GamePlaySceneController.h"
#include "game/session/SessionSignals.h"
#include "game/session/audio/NoctaviaNativeAudio.h"
#include "game/session/losing/GamePlayLoseLogic.h"
#include "game/session/start/UIBoost.h"
#include "game/session/tutorials/GameplayTutorialManager.h"
#include "game/session/tutorials/MusicalizationTut.h"
#include "game/songs/ConfigSongDataItem.h"
#include "game/themes/CosmeticController.h"
#include "game/themes/TileSet.h"

namespace game {
namespace {

constexpr int kStartLane = 2;

}  // namespace

void GamePlaySceneController::SetupGame() {
    if (!PlayerDataService::Instance().IsTutorialDone() && GlobalService::IsNewUser()) {
        AnalyticsHelper::LogAnalyticDic("FN Tutorial Start", {});
    }
    GamePlayCore& core = GamePlayCore::Instance();
    MakeStartTile();
    ApplyTileSet();
    // Without a clip the song is open in the native player; from here on all hear that one.
    if (clip_) core.source = source;
    else core.source = NoctaviaNativeAudio::Instance().Player();
    core.Setup(songItem, notesData_, clip_ ? clip_ : core.source->GetClip());
    Start(HideLevelLoaderUI());
    StartLogicGame();
    const auto& card = Singleton::FeatureConfig().GameplayStartingScreen;
    const bool hasCard = card.IsEnabled() && card.Config().Type != StartingScreenType::Old;
    if (uiBoost) uiBoost->Owner().SetActive(!hasCard);
    if (uiBoost && !hasCard) uiBoost->InitBoostUI();
    if (signalBus_) signalBus_->Fire(GameplayReadySignal());
}

void GamePlaySceneController::MakeStartTile() {
    if (startTile) engine::Destroy(startTile->Owner());
    const TileSet* tiles = cosmetics->GetTileSet();
    if (!tiles || !tiles->tileStart) return;
    startTile = engine::Copy(tiles->tileStart->Owner(), &Owner()).Get<TileStart>();
}

void GamePlaySceneController::ApplyTileSet() {
    if (TileSet* tiles = cosmetics->GetTileSet()) {
        GamePlayCore::Instance().SetTilePrefabs(tiles->tiles);
        GamePlayLoseLogic::Instance().SetSpriteLose(tiles->tileLose);
    }
    if (signalBus_) signalBus_->Fire(TilesetAppliedSignal{startTile});
}

void GamePlaySceneController::ReloadTileSet() {
    MakeStartTile();
    if (startTile) startTile->ShowAtLane(kStartLane);
    ApplyTileSet();
}

engine::Routine GamePlaySceneController::HideLevelLoaderUI() {
    if (!loadingCanvas) co_return;
    co_await engine::NextFrame();
    const engine::Ref<engine::CanvasGroup> canvas = loadingCanvas;
    canvas->blocksTouches = false;
    engine::TweenOf<float>(
        *canvas, [canvas] { return canvas->alpha; }, [canvas](const float& alpha) { canvas->alpha = alpha; }, 0, 1)
        .OnComplete([canvas] { canvas->Owner().SetActive(false); });
}

void GamePlaySceneController::StartLogicGame() {
    if (startTile) startTile->Reset();
    PlayerDataService& player = PlayerDataService::Instance();
    if (!GlobalService::Instance().IsLavaQuestMode()) {
        // Makes the record of a song that is played for the first time.
        const auto known = player.GetSongData(songItem.get());
        player.GetPlayerData().UpdateSongDataScore(songItem->id, 0, 0, 0, known && known->isWatchRewarded,
                                                   songItem->zrmID);
    }
    player.Save();
    ShowTutorials();
    StarCrownManager::Instance().Setup();
    if (auto* score = engine::TheWorld().FindAny<IncreaseScoreInGame>()) score->ResetScore();
}

// New kinds of tiles are explained first, and may be missed once.
void GamePlaySceneController::ShowTutorials() {
    std::queue<int> waiting = GlobalService::Instance().music_tut_list;
    if (musicalizationTut) musicalizationTut->ShowTuts(waiting, {});
    std::vector<MusicTut> tutorials;
    for (; !waiting.empty(); waiting.pop()) tutorials.push_back(static_cast<MusicTut>(waiting.front()));
    if (gameplayTutorialManager_) gameplayTutorialManager_->InitializeTutorials(tutorials);
}

}  // namespace game
