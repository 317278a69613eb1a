#include "game/gameplay/engine/TileMoves.h"

#include "game/gameplay/engine/GamePlayCore.h"
#include "game/ui/TovHelpers.h"

namespace game {

void TileMoves::OnSetNewPosForSync(TileBase& tile, float posY) {
    TovHelpers::SetY(tile.Owner(), posY);
    core_.OnChangePosTileForSync(tile);
}

void TileMoves::OnChangePosForSync(TileBase& tile, float posY) { OnSetNewPosForSync(tile, tile.Position().y + posY); }

void TileMoves::SetNewLaneForTile(TileBase& tile, const TileBase* previous) {
    if (!previous || previous->lane < 0 || previous->lane >= GamePlayCore::MAX_LANE) return;
    LaneChoice& lanes = core_.Lanes();
    const TileBase* partner = tile.dual_tile.Get();
    int lane;
    if (partner && partner->globalIndex < tile.globalIndex) {
        lane = LaneChoice::GetDualLane(partner->lane);
    } else if (!partner && LaneChoice::IsSlide(tile.noteData->type)) {
        lane = lanes.GetLaneForTile(&tile, nullptr, nullptr);
    } else {
        lanes.previousLanes = previous->lane;
        lane = lanes.GetLaneForTile(&tile, previous, nullptr);
    }
    if (partner && CheckShouldRemoveDual(previous)) {
        ForceToSingleNote(*tile.noteData);
        RemoveTileForSync(*std::exchange(tile.dual_tile, nullptr));
        lane = 1;
    }
    tile.SetLane(lane);
    tile.UpdateLanePos(lane, core_.GetXByLane(lane));
    lanes.previousLanes = lane;
    core_.OnChangePosTileForSync(tile);
}

void TileMoves::OnBeforeChangeNoteFollowSyncLine() {
    previousHoldTile = nullptr;
    for (std::size_t i = 1; i < core_.activeTiles.size() && !previousHoldTile; ++i) {
        if (core_.activeTiles[i]->noteData->type == NoteDataType::Hold) previousHoldTile = core_.activeTiles[i];
    }
}

bool TileMoves::IsInHoldTile(const TileBase& tile) const {
    const float y = tile.Position().y;
    return previousHoldTile && y >= previousHoldTile->Position().y && y < previousHoldTile->GetYTop();
}

bool TileMoves::CheckShouldRemoveDual(const TileBase* prevTile) const {
    return previousHoldTile && prevTile &&
           std::abs(previousHoldTile->lane - prevTile->lane) == GamePlayCore::MAX_LANE - 1;
}

void TileMoves::RemoveTileForSync(TileBase& tile) {
    core_.ReuseTile(tile);
    core_.OnRemoveTileForSync(tile);
}

void TileMoves::ReCaculateSync(const TileBase& tile) {
    core_.elapsedTime = tile.noteData->timeAppearScaleApplied / core_.CurrentScale();
    core_.accumulatedDeltaTimeCurrentLoop = static_cast<float>(core_.elapsedTime);
    core_.Sound().needSyncAudio = true;
    core_.Sound().SyncAudioTime();
}

void TileMoves::ForceToSingleNote(NoteData& note) {
    switch (note.type) {
        case NoteDataType::Dual_Single: note.type = NoteDataType::Single; break;
        case NoteDataType::Dual_Multi: note.type = NoteDataType::Multi; break;
        case NoteDataType::Dual_Slide: note.type = NoteDataType::Slide; break;
        case NoteDataType::Dual_Multi_Sfx: note.type = NoteDataType::Multi_Sfx; break;
        default: break;
    }
}

}  // namespace game
