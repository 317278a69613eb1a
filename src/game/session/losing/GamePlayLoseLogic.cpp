#include "game/session/losing/GamePlayLoseLogic.h"

#include "engine/draw/SpriteRenderer.h"
#include "engine/motion/TweenValue.h"
#include "game/audio/AudioEffectManager.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/gameplay/judging/ChangeSyncLineBaseOnTouch.h"
#include "game/kit/signals/SignalBus.h"
#include "game/session/GamePlaySceneController.h"
#include "game/session/losing/Revival.h"
#include "game/session/losing/ReviveSignals.h"
#include "game/tiles/special/BigTile.h"
#include "game/tiles/special/TileAllLaneStrong.h"

namespace game {
namespace {

constexpr float kUsualDelay = 0.5f, kWayBack = 0.5f, kMarkStays = 2, kMarkStaysInTutorial = 1;  // seconds

engine::PerRun<engine::Event<const OnLoseContext&>> lost;

bool WantsHit(const TileBase& tile) { return !tile.isHit && tile.noteData->type < NoteDataType::Red_Tile_Single; }

bool ShowsTutorial() {
    const auto& tutorial = GamePlayCore::Instance().tutorialObj;
    return tutorial && tutorial->Active();
}

// The perfect line where it follows the player; null where it stands still.
ChangeSyncLineBaseOnTouch* MovingLine() {
    if (!ChangeSyncLineBaseOnTouch::IsActiveABMovingPerfectLine()) return nullptr;
    return engine::TheWorld().FindAny<ChangeSyncLineBaseOnTouch>();
}

// Puts a moving line back to where the notes are timed to.
void AlignLine(TileBase& lowest) {
    auto* line = MovingLine();
    if (!line) return;
    line->ChangeSyncLine(GamePlayCore::Instance().perfectLine->Position().y, &lowest);
    line->ChangeSyncLineFirstTileOrDeadAtTile(lowest);
}

}  // namespace

engine::Event<const OnLoseContext&>& GamePlayLoseLogic::OnGameLose() { return *lost; }

void GamePlayLoseLogic::OnCreated() {
    GamePlayCore& core = GamePlayCore::Instance();
    core.OnGameEndTileGoOutOfScreen += {this, &GamePlayLoseLogic::GameEndTileGoOutOfScreen};
    core.OnGameEndClickWrong += {this, &GamePlayLoseLogic::GameEndClickWrong};
    core.OnGameStart += {this, &GamePlayLoseLogic::OnGameStart};
    core.OnContinueGame += {this, &GamePlayLoseLogic::OnContinueGame};
    core.OnEndGame += {this, &GamePlayLoseLogic::OnEndGame};
    core.OnAudioResume += {this, &GamePlayLoseLogic::ShowLaterTiles};  // a key may hit the tile behind the pause
    if (!Revival::HasMascot()) delayTime = kUsualDelay;
}

void GamePlayLoseLogic::SetSpriteLose(engine::Ref<engine::Sprite> sprite) const {
    if (spriteLose && sprite) spriteLose->sprite = sprite;
}

// --- the tiles that are due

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

// Of two long tiles side by side the outer one is covered.
int GamePlayLoseLogic::LaneToCover(const TileBase& lowest) {
    if (dynamic_cast<const BigTile*>(&lowest)) return 0;
    if (lowest.noteData->type != NoteDataType::Dual_Multi) return lowest.lane;
    return lowest.lane == 1 ? 3 : lowest.lane == 2 ? 0 : lowest.lane;
}

// --- the loss

void GamePlayLoseLogic::GameEndTileGoOutOfScreen(TileBase& tile) {
    const engine::Ref<TileBase> lowest = GetLowestTile();
    if (signalBus_) signalBus_->Fire(PlayerFailSignal{(lowest ? *lowest : tile).Position()});
    Start(LoseProgressCoroutine(tile, delayTime));
}

void GamePlayLoseLogic::GameEndClickWrong(TileBase& tile, engine::Vec3 position) {
    MarkLane(tile, position);
    if (signalBus_) signalBus_->Fire(PlayerFailSignal{position});
    Start(LoseProgressCoroutine(tile, kUsualDelay));
}

engine::Routine GamePlayLoseLogic::LoseProgressCoroutine(engine::Ref<TileBase> tileFailed, float delay) {
    const engine::Ref<TileBase> lowest = GetLowestTile();
    const GamePlaySceneController* scene = GamePlayCore::Instance().SceneController();
    hiddenTile_ = dynamic_cast<TileAllLaneStrong*>(lowest.Get());
    if (hiddenTile_) hiddenTile_->SetTileVisible(false);
    if (tileFailed.Get() != hiddenTile_.Get()) tileFailed->LoseEffect();  // blinking would bring it back
    const bool isRedTile = scene && scene->reasonGameLose == "red_tile_note";
    if (!isRedTile && !ShowsTutorial()) AudioEffectManager::Instance().PlayMissNote();
    if (lowest) {
        co_await engine::Seconds(delay);
        ScrollBackTo(*lowest);
        co_await engine::Seconds(delayTime);
        co_await engine::NextFrame();
    } else {
        markHiding_ = Start(HideMarkLater());
    }
    OnGameLose()({tileFailed, lowest});
}

void GamePlayLoseLogic::WaitOnNextTile() {
    const engine::Ref<TileBase> lowest = GetLowestTile();
    if (!lowest) return;
    GamePlayCore& core = GamePlayCore::Instance();
    ShowLaterTiles();
    const auto row = GetDualLowestTile();
    for (const auto& tile : GamePlayCore::Tiles(core.activeTiles)) {
        if (tile->isHit) {
            core.ReuseTile(*tile);  // one that was half held would stand beside it
        } else if (std::ranges::find(row, tile) == row.end()) {
            laterTiles_.emplace_back(tile->Owner(), tile->Owner().LocalScale());
            tile->Owner().SetLocalScale(engine::Vec3(0));
        }
    }
    ScrollBackTo(*lowest);
}

void GamePlayLoseLogic::ScrollBackTo(TileBase& lowest) {
    GamePlayCore& core = GamePlayCore::Instance();
    core.Sound().SyncAudioTime(&lowest);
    if (auto* line = MovingLine()) line->MakeRoom();
    const float way = lowest.Position().y + lowest.tileSizeY / 2 - core.perfectLine->Position().y;
    wayBack_ = engine::MoveTo(core.Rig(), core.Rig().Position() + engine::Vec3(0, way, 0), kWayBack)
                   .OnComplete({lowest, [this, &lowest] { OnScrolledBack(lowest); }});
}

void GamePlayLoseLogic::OnScrolledBack(TileBase& lowest) {
    AlignLine(lowest);
    markHiding_ = Start(HideMarkLater());
    if (signalBus_) signalBus_->Fire(CameraLoseProgressCompleteSignal());
}

// A play that goes on sooner than the field is back would be out of step with its song.
void GamePlayLoseLogic::OnContinueGame() {
    if (wayBack_.Active()) wayBack_.Complete();
    ShowHiddenTile();
    ShowLaterTiles();
    HideMark();
}

void GamePlayLoseLogic::OnEndGame() {
    EndRoutines();
    wayBack_.Kill();
    ShowHiddenTile();
    ShowLaterTiles();
    HideMark();
}

void GamePlayLoseLogic::ShowLaterTiles() {
    for (const auto& [tile, scale] : std::exchange(laterTiles_, {})) {
        if (tile) tile->SetLocalScale(scale);
    }
}

void GamePlayLoseLogic::ShowHiddenTile() {
    if (const auto tile = std::exchange(hiddenTile_, nullptr)) tile->SetTileVisible(true);
}

// --- the mark of a wrong tap

void GamePlayLoseLogic::MarkLane(const TileBase& tile, engine::Vec3 position) {
    if (!spriteLose) return;
    markHiding_.End();
    const GamePlayCore& core = GamePlayCore::Instance();
    const int lane = std::max(0, static_cast<int>((position.x - core.left->Position().x) / core.tileSizeX));
    const float x = lane < GamePlayCore::MAX_LANE ? core.GetXByLane(lane) : position.x;
    spriteLose->size = {core.tileSizeX, tile.GetSizeRender().y};
    spriteLose->Owner().SetPosition({x, tile.Position().y, 0});
    spriteLose->Owner().SetActive(true);
}

engine::Routine GamePlayLoseLogic::HideMarkLater() {
    co_await engine::UnscaledSeconds(ShowsTutorial() ? kMarkStaysInTutorial : kMarkStays);
    HideMark();
}

void GamePlayLoseLogic::HideMark() const {
    if (spriteLose) spriteLose->Owner().SetActive(false);
}

}  // namespace game
