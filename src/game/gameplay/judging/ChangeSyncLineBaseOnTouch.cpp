#include "game/gameplay/judging/ChangeSyncLineBaseOnTouch.h"

#include "engine/base/PerRun.h"
#include "engine/draw/Camera.h"
#include "engine/draw/LineRenderer.h"
#include "engine/files/Preferences.h"
#include "game/charts/ChartSession.h"
#include "game/config/ConfigManager.h"
#include "game/config/DeveloperSwitches.h"
#include "game/config/abtest/AbtestController.h"
#include "game/config/abtest/ConfigABThemeSelection.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/gameplay/engine/GameplaySignals.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/logging/LogV2.h"
#include "game/kit/signals/SignalBus.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/ui/TovHelpers.h"

namespace game {
namespace {

constexpr float kLowest = 2.4f;            // above the screen's lower edge
constexpr float kHighestShare = 1 / 3.0f;  // of the screen, below its upper edge
constexpr float kQuietMargin = 0.1f;       // beyond half a tile: taps in this band move nothing
constexpr float kUsualHeight = 0.25f;      // of the screen
constexpr float kHighestChoice = 0.35f;    // any higher, and cards and questions have no room above it
constexpr int kFirstMainNote = 96;
constexpr float kFromBottom = 5.52f;  // so far up a line that was moved up stands at least in the next play

// Kept from play to play.
struct LineHeight {
    std::optional<float> current;
};
engine::PerRun<LineHeight> kept;

bool IsOn(const char* test) { return AbtestController::Instance().GetOptionAb(test) >= 0; }

bool IsCompanion(const TileBase& tile) {
    return tile.noteData->inCompanionPhase && tile.noteData->nodeID < kFirstMainNote;
}

// The lane that the next tile must leave free.
bool SharesLane(const TileBase& tile, const TileBase& before) {
    switch (before.noteData->type) {
        case NoteDataType::Dual_Single:
        case NoteDataType::Dual_Multi: return before.lane % 2 == tile.lane % 2;
        case NoteDataType::Dual_Slide: return before.endSliderLane % 2 == tile.lane % 2;
        case NoteDataType::Slide: return before.endSliderLane == tile.lane;
        default: return before.lane == tile.lane;
    }
}

}  // namespace

bool ChangeSyncLineBaseOnTouch::IsActiveABMovingPerfectLine() { return IsOn("AB_MOVING_PERFECT_LINE"); }

void ChangeSyncLineBaseOnTouch::OnFirstFrame() {
    core_ = GamePlayCore::Instance();
    core_->OnTileHit_PointerDown += {this, &ChangeSyncLineBaseOnTouch::OnTileHit};
    core_->OnEndGame += {this, &ChangeSyncLineBaseOnTouch::MakeRoom};
    if (_signalBus) _signalBus->Subscribe<ReplaySignal>({this, &ChangeSyncLineBaseOnTouch::OnReplay});
    original_ = core_->syncLine->LocalPosition().y;
    if (kept->current) PlaceForNextPlay(*kept->current);
    if (TheDeveloperSwitches().isShowDebugLine) ShowDebugLine();
}

void ChangeSyncLineBaseOnTouch::OnReplay(const ReplaySignal&) {
    if (IsActiveABMovingPerfectLine()) PlaceForNextPlay(core_->perfectLine->LocalPosition().y);
}

// Only a line that was moved up stays there.
void ChangeSyncLineBaseOnTouch::PlaceForNextPlay(float y) {
    const auto toWorld = [this](float local) { return core_->Rig().ToWorld({0, local, 0}).y; };
    if (y <= original_ || ConfigABThemeSelection::RunSelectionThemeV2()) return MoveLine(toWorld(original_));
    MoveLine(std::max(core_->bottom->Position().y + kFromBottom, toWorld(y)));
}

void ChangeSyncLineBaseOnTouch::MakeRoom() {
    const float highest = std::lerp(core_->bottom->Position().y, core_->top->Position().y, kHighestChoice);
    if (IsActiveABMovingPerfectLine() && core_->perfectLine->Position().y > highest) MoveLine(highest);
}

// --- the line

bool ChangeSyncLineBaseOnTouch::MayFollow(Vec3 worldPosition) const {
    if (!IsActiveABMovingPerfectLine() || GlobalService::IsFixedPerfectLine() ||
        !ChartFacts::Latest().CanMovePerfectLine)
        return false;
    if (ConfigManager::Instance().GameConfigsFrb().isStaticPerfectLine) return false;
    const float band = core_->tileSizeY / 2 + kQuietMargin;
    return std::abs(worldPosition.y - core_->perfectLine->Position().y) > band;
}

void ChangeSyncLineBaseOnTouch::OnTileHit(TileBase& tile, Vec3 worldPosition) {
    if (!MayFollow(worldPosition)) return;
    if (tile.noteData->noteOrder != 0) return ChangeSyncLine(worldPosition.y, &tile);
    core_->Moves().ReCaculateSync(tile);
    MoveLine(ClampMoveSyncLine(worldPosition.y));
    ChangeSyncLineFirstTileOrDeadAtTile(tile);
}

float ChangeSyncLineBaseOnTouch::ClampMoveSyncLine(float y) const {
    const float bottom = core_->bottom->Position().y, top = core_->top->Position().y;
    return std::max(bottom + kLowest, std::min(y, top - (top - bottom) * kHighestShare));
}

// Tiles are aimed at one, judged by the other; both stand at the same height.
void ChangeSyncLineBaseOnTouch::MoveLine(float worldY) {
    TovHelpers::SetY(*core_->syncLine, worldY);
    UpdatePerfectLine(core_->syncLine->LocalPosition().y);
}

void ChangeSyncLineBaseOnTouch::UpdatePerfectLine(float y) const {
    if (!IsActiveABMovingPerfectLine()) return;
    const auto& tutorial = ConfigManager::Instance().GameConfigsFrb().TutorialFlow;
    PlayerDataService& player = PlayerDataService::Instance();
    if (!player.IsTutorialDone() && tutorial && tutorial->phases && player.Tutorial2Step() <= 1) return;
    kept->current = y;
    const Vec3 now = core_->perfectLine->LocalPosition();
    core_->perfectLine->SetLocalPosition({now.x, y, now.z});
    MessageBus::Announce({MessageBusType::SyncLineChanged, {}});
}

void ChangeSyncLineBaseOnTouch::ShowDebugLine() const {
    constexpr int kOverTiles = 20;
    engine::Entity& line = *core_->perfectLine;
    auto& zonePerfect = engine::Create("PerfectZone", &line).Add<engine::LineRenderer>();
    zonePerfect.Owner().SetLocalPosition(Vec3(0));
    zonePerfect.sortingOrder = kOverTiles;
    zonePerfect.closed = true;
    const float left = core_->left->Position().x, right = core_->right->Position().x;
    const float y = line.Position().y, window = core_->getDistantPerfect();
    for (const Vec3 corner :
         {Vec3(left, y - window, 0), {right, y - window, 0}, {right, y + window, 0}, {left, y + window, 0}})
        zonePerfect.points.push_back(line.ToLocal(corner));
}

float ChangeSyncLineBaseOnTouch::ChosenHeight() {
    const engine::Preferences& settings = engine::ThePreferences();
    if (settings.Int("PREF_IS_FIXED_PERFECT_LINE") != 1) return kUsualHeight;
    return std::min(settings.Float("PREF_PERFECT_LINE_POSITION", kUsualHeight), kHighestChoice);
}

// Tiles may be laid by now, for the line as it was.
void ChangeSyncLineBaseOnTouch::SetPerfectAreaPosition() {
    GamePlayCore& core = GamePlayCore::Instance();
    const float y = core.cam->ViewportToWorld({0, ChosenHeight(), 0}).y;
    const float way = y - core.syncLine->Position().y;
    TovHelpers::SetY(*core.perfectLine, y);
    TovHelpers::SetY(*core.syncLine, y);
    for (const auto& tile : GamePlayCore::Tiles(core.activeTiles)) core.Moves().OnChangePosForSync(*tile, way);
    kept->current = core.perfectLine->LocalPosition().y;
    MessageBus::Announce({MessageBusType::SyncLineChanged, {}});
}

void ChangeSyncLineBaseOnTouch::ResetPerfectLine() {
    MoveLine(core_->Rig().ToWorld({0, original_, 0}).y);
    if (_signalBus) _signalBus->Fire(PerfectLineSnapSignal{core_->syncLine->Position(), engine::Vec2(0)});
}

// --- the tiles

ChangeSyncLineBaseOnTouch::Sorted ChangeSyncLineBaseOnTouch::Sort(TileBase* last) const {
    const float top = core_->top->Position().y;
    Sorted sorted{{}, {}, last, top};
    for (const auto& tile : core_->activeTiles) {
        if (tile->Position().y > top) {
            sorted.above.push_back(tile);
        } else if (IsCompanion(*tile)) {
            sorted.companions.push_back(tile);
        } else {
            sorted.last = tile.Get();
            sorted.highest = std::max(sorted.highest, tile->GetYTop());
        }
    }
    return sorted;
}

void ChangeSyncLineBaseOnTouch::ChangeSyncLine(float y, TileBase* tileSync) {
    const float before = core_->syncLine->Position().y;
    MoveLine(ClampMoveSyncLine(y));
    const float way = core_->syncLine->Position().y - before;
    const Sorted tiles = Sort(tileSync);
    const TileBase* previous = tiles.last;
    bool anyRemoved = false;
    for (const auto& tile : tiles.above) {
        if (!Shift(*tile, way, tiles.highest)) {
            anyRemoved = true;
            core_->Moves().RemoveTileForSync(*tile);
        } else if (!anyRemoved || FindLane(*tile, previous)) {
            previous = tile.Get();
        }
    }
    StretchCompanions(tiles, way);
}

// A long tile whose beginning would lie on what is seen begins later.
bool ChangeSyncLineBaseOnTouch::Shift(TileBase& tile, float way, float highest) const {
    TileMoves& moves = core_->Moves();
    const float room = tile.Position().y + way - highest;
    if (way > 0 || room >= 0) {
        moves.OnChangePosForSync(tile, way);
        return tile.Position().y >= highest || tile.ContentSize().y > tile.tileSizeY;
    }
    const float length = tile.ContentSize().y + room;
    if (tile.ContentSize().y <= tile.tileSizeY || length < core_->tileSizeY) return false;
    moves.OnSetNewPosForSync(tile, highest);
    tile.SetNewLength(length);
    return true;
}

// After a tile was removed the next ones may follow others than before. Some notes keep their lanes.
bool ChangeSyncLineBaseOnTouch::FindLane(TileBase& tile, const TileBase* before) const {
    if (!before) return true;
    if (tile.noteData->forceLanePos) {
        if (!SharesLane(tile, *before)) return true;
        core_->Moves().RemoveTileForSync(tile);
        return false;
    }
    const bool isPairApart = tile.dual_tile == before && std::abs(tile.lane - before->lane) == 2;
    if (!isPairApart) core_->Moves().SetNewLaneForTile(tile, before);
    return true;
}

void ChangeSyncLineBaseOnTouch::ChangeSyncLineFirstTileOrDeadAtTile(TileBase& firstTile) {
    const float scale = core_->CurrentScale();
    const double first = firstTile.noteData->timeAppearScaleApplied / scale;
    const float line = core_->syncLine->Position().y - core_->tileSizeY / 2;
    const Sorted tiles = Sort(&firstTile);
    const TileBase* previous = tiles.last;
    bool anyRemoved = false;
    float way = 0;
    for (const auto& tile : tiles.above) {
        if (tile->isHit || tile->noteData->type >= NoteDataType::Red_Tile_Single) continue;
        const double due = tile->noteData->timeAppearScaleApplied / scale;
        const float target = line + core_->Speed().Distance(first, due);
        if (tiles.highest > target) {
            LogV2::Log("Drop this note: it overlaps the previous one");
            anyRemoved = true;
            core_->Moves().RemoveTileForSync(*tile);
            continue;
        }
        way = target - tile->Position().y;
        core_->Moves().OnSetNewPosForSync(*tile, target);
        if (!anyRemoved || FindLane(*tile, previous)) previous = tile.Get();
    }
    StretchCompanions(tiles, way);
}

// Companion tiles are long, and their upper ends lie among the tiles that have just moved: they move along.
void ChangeSyncLineBaseOnTouch::StretchCompanions(const Sorted& tiles, float way) const {
    const float top = core_->top->Position().y;
    for (const auto& tile : tiles.companions) {
        const float y = tile->Position().y;
        if (y + tile->ContentSize().y <= top) continue;
        const float length = tile->ContentSize().y + way;
        tile->SetNewLength(way <= 0 && top > y + length ? top - y : length);
    }
}

}  // namespace game
