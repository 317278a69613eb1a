#include "game/session/losing/GamePlayLoseLogic.h"

#include "engine/draw/SpriteRenderer.h"
#include "engine/motion/TweenValue.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/gameplay/judging/ChangeSyncLineBaseOnTouch.h"
#include "game/kit/signals/SignalBus.h"
#include "game/session/GamePlaySceneController.h"
#include "game/session/audio/AudioEffectManager.h"
#include "game/session/losing/ReviveSignals.h"

namespace game {
namespace {

constexpr double kWayBack = 0.5;  // seconds

engine::PerRun<engine::Event<const OnLoseContext&>> lost;

bool WantsHit(const TileBase& tile) { return !tile.isHit && tile.noteData->type < NoteDataType::Red_Tile_Single; }

}  // namespace

engine::Event<const OnLoseContext&>& GamePlayLoseLogic::OnGameLose() { return *lost; }

void GamePlayLoseLogic::OnCreated() {
    GamePlayCore& core = GamePlayCore::Instance();
    core.OnGameEndTileGoOutOfScreen += {this, &GamePlayLoseLogic::GameEndTileGoOutOfScreen};
    core.OnGameEndClickWrong += {this, &GamePlayLoseLogic::GameEndClickWrong};
    core.OnGameStart += {this, &GamePlayLoseLogic::OnGameStart};
    core.OnContinueGame += {this, &GamePlayLoseLogic::HideMark};
}

void GamePlayLoseLogic::SetSpriteLose(engine::Ref<engine::Sprite> sprite) const {
    if (spriteLose && sprite) spriteLose->sprite = sprite;
}

engine::Ref<TileBase> GamePlayLoseLogic::GetLowestTile() const {
    const auto& tiles = GamePlayCore::Instance().activeTiles;
    const auto found = std::ranges::find_if(tiles, [](const auto& tile) { return WantsHit(*tile); });
    return found == tiles.end() ? nullptr : *found;
}

std::vector<engine::Ref<TileBase>> GamePlayLoseLogic::GetDualLowestTile() const {
    std::vector<engine::Ref<TileBase>> row;
    const engine::Ref<TileBase> lowest = GetLowestTile();
    for (const auto& tile : GamePlayCore::Instance().activeTiles) {
        if (lowest && WantsHit(*tile) && tile->Position().y == lowest->Position().y) row.push_back(tile);
    }
    return row;
}

void GamePlayLoseLogic::GameEndTileGoOutOfScreen(TileBase& tile) {
    const engine::Ref<TileBase> lowest = GetLowestTile();
    if (signalBus_ && lowest) signalBus_->Fire(PlayerFailSignal{lowest->Position()});
    Start(LoseProgress(tile));
}

void GamePlayLoseLogic::GameEndClickWrong(TileBase& tile, engine::Vec3 position) {
    MarkLane(tile, position);
    if (signalBus_) signalBus_->Fire(PlayerFailSignal{position});
    Start(LoseProgress(tile));
}

void GamePlayLoseLogic::MarkLane(const TileBase& tile, engine::Vec3 position) const {
    if (!spriteLose) return;
    const GamePlayCore& core = GamePlayCore::Instance();
    const int lane = static_cast<int>(std::floor((position.x - core.left->Position().x) / core.tileSizeX));
    const float x = core.GetXByLane(std::clamp(lane, 0, GamePlayCore::MAX_LANE - 1));
    spriteLose->size = {core.tileSizeX, tile.GetSizeRender().y};
    spriteLose->Owner().SetPosition({x, tile.Position().y, 0});
    spriteLose->Owner().SetActive(true);
}

void GamePlayLoseLogic::HideMark() const {
    if (spriteLose) spriteLose->Owner().SetActive(false);
}

// A perfect line that follows the player may have parted from the one that notes are timed to.
void GamePlayLoseLogic::AlignLine(TileBase& lowest) {
    auto* line = engine::TheWorld().FindAny<ChangeSyncLineBaseOnTouch>();
    if (!line || !ChangeSyncLineBaseOnTouch::IsActiveABMovingPerfectLine()) return;
    line->ChangeSyncLine(GamePlayCore::Instance().perfectLine->Position().y, &lowest);
    line->ChangeSyncLineFirstTileOrDeadAtTile(lowest);
}

engine::Routine GamePlayLoseLogic::LoseProgress(engine::Ref<TileBase> tileFailed) {
    GamePlayCore& core = GamePlayCore::Instance();
    const engine::Ref<TileBase> lowest = GetLowestTile();
    const GamePlaySceneController* session = core.SceneController();
    tileFailed->LoseEffect();
    if (!session || session->reasonGameLose != "red_tile_note") AudioEffectManager::Instance().PlayMissNote();
    if (lowest) {
        co_await engine::Seconds(delayTime);
        core.Sound().SyncAudioTime(lowest.Get());
        const float way = lowest->Position().y + lowest->tileSizeY / 2 - core.perfectLine->Position().y;
        const engine::Tween back =
            engine::MoveTo(core.Rig(), core.Rig().Position() + engine::Vec3(0, way, 0), kWayBack);
        co_await engine::Until([back] { return back.Done(); });
        AlignLine(*lowest);
        if (signalBus_) signalBus_->Fire(CameraLoseProgressCompleteSignal());
    }
    OnGameLose()({tileFailed, lowest});
}

}  // namespace game
