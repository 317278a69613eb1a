#include "game/gameplay/engine/TileSpawner.h"

#include "engine/base/text/Format.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/gameplay/engine/GameplaySignals.h"
#include "game/gameplay/tiles/ITileProvider.h"
#include "game/kit/signals/SignalBus.h"
#include "game/songs/ConfigSongDataItem.h"

namespace game {
namespace {

constexpr float kShortestWay = 0.2f;  // seconds for which the first tile can be seen at least
constexpr float kLongFrom = 0.01f;    // seconds

template <class Handler, class... A>
void Rebind(engine::Event<A...>& event, Handler handler) {
    event.Clear();
    event += handler;
}

// A slide whose lane was chosen here goes straight to its end: the way in its chart belongs to another lane.
void LeadTo(TileBase& slide, int lane) {
    slide.endSliderLane = lane;
    if (const auto& segments = slide.noteData->segmentLane) {
        slide.SetSegmentLanes(std::vector<int>(segments->size(), lane));
    }
}

// Outside the lanes its tile could be neither seen nor hit.
void KeepOnField(NoteData& note, const NoteData* before) {
    constexpr int kLanes = GamePlayCore::MAX_LANE;
    if (!note.forceLanePos || (note.laneIndex >= 0 && note.laneIndex < kLanes)) return;
    int lane = (note.laneIndex % kLanes + kLanes) % kLanes;
    if (before && before->laneIndex == lane) lane = LaneChoice::GetDualLane(lane);
    engine::LogWarning(
        engine::Format("note {0} has the lane {1}; it gets lane {2}", note.noteOrder, note.laneIndex, lane));
    note.laneIndex = lane;
}

}  // namespace

NotePtr TileSpawner::Upcoming(int notesAhead) const {
    const auto index = static_cast<std::size_t>(indexCurrentNote + notesAhead);
    return index < core_.noteDatas().size() ? core_.noteDatas()[index] : nullptr;
}

bool TileSpawner::IsLastNoteOfSong() const { return !Upcoming(0); }

void TileSpawner::SpawnNewTiles() {
    for (int room = core_.countMaxActiveTiles - static_cast<int>(core_.activeTiles.size()); room > 0; --room) {
        const NotePtr note = Upcoming(0);
        if (!note) return;
        KeepOnField(*note, indexCurrentNote > 0 ? Upcoming(-1).get() : nullptr);
        ++indexCurrentNote;
        SpawnNote(note);
    }
}

void TileSpawner::SpawnNote(const NotePtr& note) {
    const Spot spot = FindSpot(*note);
    if (WouldOverlap(*note, spot.y)) return;
    int count = 1;
    Tiles tiles = GetTile(note, count);
    if (tiles.empty()) return;
    if (count == 1) {
        PlaceSingle(*tiles[0], spot);
    } else {
        const NotePtr second = Upcoming(0) ? Upcoming(0) : note;
        KeepOnField(*second, note.get());
        const Tiles partner = GetTile(second, count);
        if (partner.empty()) return PlaceSingle(*tiles[0], spot);
        tiles.push_back(partner[0]);
        PlaceDual(*tiles[0], *tiles[1], spot);
        ++indexCurrentNote;
    }
    core_.activeTiles.insert(core_.activeTiles.end(), tiles.begin(), tiles.end());
}

TileSpawner::Spot TileSpawner::FindSpot(const NoteData& note) {
    const double due = note.timeAppearScaleApplied / core_.CurrentScale();
    if (note.noteOrder == 0) core_.elapsedTime = std::min(core_.elapsedTime, due - kShortestWay);

    const ScrollSpeed& scroll = core_.Speed();
    const float speed = scroll.GetCameraSpeed(scroll.GetCorrectSpeedByNoteTime(note.timeAppear), due);
    const auto way = static_cast<float>(scroll.Distance(core_.elapsedTime, due));
    const float y = core_.syncLine->Position().y - core_.tileSizeY * 0.5f + way + modSizeY;
    return {y, speed};
}

bool TileSpawner::WouldOverlap(const NoteData& note, float y) const {
    if (!checkOverlapped || core_.activeTiles.empty() || note.inCompanionPhase) return false;
    const bool endsClip = (note.noteEvent & 1) == 0;
    return !endsClip && core_.activeTiles.back()->lane == note.laneIndex &&
           y < GetMaxYTop(note.laneIndex) - core_.tileSizeY / 2.5f;
}

float TileSpawner::GetMaxYTop(int lane) const {
    float highest = core_.top->Position().y;
    for (const auto& tile : core_.activeTiles) {
        const bool accompanies = tile->noteData->inCompanionPhase && LaneChoice::IsSupport(*tile->noteData);
        if (tile->lane == lane && !accompanies) highest = std::max(highest, tile->GetYTop());
    }
    return highest;
}

TileSpawner::Tiles TileSpawner::GetTile(const NotePtr& note, int& count) const {
    Tiles tiles = core_.TileProvider->GetTile(*note, count);
    for (const auto& tile : tiles) {
        Bind(*tile);
        tile->noteData = note;
        tile->lane = note->laneIndex;
        tile->endSliderLane = note->laneSlider;
    }
    return tiles;
}

void TileSpawner::Bind(TileBase& tile) const {
    TapRules* taps = &core_.Taps();
    Rebind(tile.OnTileHit_PointerDown, TileBase::Touched(taps, &TapRules::OnTileHit_Begin));
    Rebind(tile.OnTileHit_PointerUp, TileBase::Touched(taps, &TapRules::OnTileHit_End));
    Rebind(tile.OnTileHit_Completed, TileBase::Told(taps, &TapRules::OnTileHit_Finish));
    Rebind(tile.OnTileHit_Wrong, TileBase::Touched(taps, &TapRules::OnTileHit_Wrong));
    Rebind(tile.OnShieldHit, TileBase::Touched(taps, &TapRules::OnShieldHit));
    Rebind(tile.OnTileHold, TileBase::Touched(taps, &TapRules::OnTileHold));
    Rebind(tile.OnTile_Setup, TileBase::Told(&core_, &GamePlayCore::OnTileSetup));
}

void TileSpawner::PlaceSingle(TileBase& tile, const Spot& spot) {
    const NoteData& note = *tile.noteData;
    LaneChoice& lanes = core_.Lanes();
    int lane = note.laneIndex;
    if (!note.forceLanePos) {
        lane = ChooseLane(tile, 0);
    } else if (!note.inCompanionPhase) {
        KeepLane(tile);
    } else {
        (LaneChoice::IsSupport(note) ? lanes.prevCompLaneSupport : lanes.prevCompLaneMain) = lane;
    }
    Place(tile, lane, spot, core_.Song().manualContentSpeed);
    tile.OnTile_Setup(tile);
}

void TileSpawner::PlaceDual(TileBase& tile, TileBase& partner, const Spot& spot) {
    const NoteData& note = *tile.noteData;
    int lane = note.laneIndex, partnerLane = partner.noteData->laneIndex;
    if (note.forceLanePos) {
        KeepLane(tile);
    } else {
        lane = ChooseLane(tile, 1);
        partnerLane = LaneChoice::GetDualLane(lane);
        if (note.type == NoteDataType::Dual_Slide) {
            const int way = lane % 2 == 0 ? 1 : -1;  // the same for both, so that each stays in its half of the field
            LeadTo(tile, lane + way);
            LeadTo(partner, partnerLane + way);
        }
    }
    Place(tile, lane, spot, 1);
    tile.OnTile_Setup(tile);
    Place(partner, partnerLane, spot, 1);
    tile.dual_tile = partner;
    partner.dual_tile = tile;
    partner.OnTile_Setup(partner);
}

// The lane for a note whose chart leaves it open.
int TileSpawner::ChooseLane(TileBase& tile, int notesTaken) {
    const TileBase* previous = core_.activeTiles.empty() ? nullptr : core_.activeTiles.back().Get();
    const int lane = core_.Lanes().GetLaneForTile(&tile, previous, Upcoming(notesTaken).get());
    if (lane >= LaneChoice::kKeep) {
        MakeRoomFor(tile, lane - LaneChoice::kKeep);
        return lane - LaneChoice::kKeep;
    }
    if (tile.noteData->type == NoteDataType::Slide) LaneChoice::ReshapeSliderTile(tile, lane);
    return lane;
}

int TileSpawner::KeepLane(TileBase& tile) {
    LaneChoice& lanes = core_.Lanes();
    lanes.ForgetCompanions();
    if (lanes.previousLanes == tile.lane) MakeRoomFor(tile, tile.lane);
    return lanes.previousLanes = tile.lane;
}

void TileSpawner::MakeRoomFor(TileBase& tile, int lane) {
    tile.lane = lane;
    core_.Lanes().RemapLaneBeforeThisTile(tile, core_.activeTiles, [this](int one) { return core_.GetXByLane(one); });
}

void TileSpawner::SetupTile(TileBase& tile, const NotePtr& note, int lane, float startY, float sizeY, float offsetY) {
    tile.noteData = note;
    Place(tile, lane, {startY, core_.currentCameraSpeed}, 1);
    tile.SetBoxSize(core_.HitBox().width, sizeY, offsetY);
    if (!core_.Signals()) return;
    core_.Signals()->Fire(TileSetupSignal{note, tile.Owner(), tile.globalIndex, core_.tileSizeX, core_.tileSizeY});
}

void TileSpawner::Place(TileBase& tile, int lane, const Spot& spot, float contentSpeed) {
    const NotePtr note = tile.noteData;
    tile.SetLane(lane);
    tile.Setup(note, {.startX = core_.GetXByLane(lane),
                      .startY = spot.y,
                      .sizeX = core_.tileSizeX,
                      .sizeY = core_.tileSizeY,
                      .cameraSpeed = spot.speed,
                      .currentScale = core_.CurrentScale(),
                      .syncPos = core_.syncLine,
                      .index = GetGlobalIndexTile(),
                      .manualContentSpeed = contentSpeed});
    const HitBoxes& boxes = core_.HitBox();
    const HitBoxes::Box& box = note->duration >= kLongFrom ? boxes.forLong : boxes.forShort;
    tile.SetBoxSize(boxes.width, box.height, box.offset);
    tile.checkHitTileCustomLogic = core_;
}

}  // namespace game
