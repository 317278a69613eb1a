#pragma once
#include "game/gameplay/tiles/TileBase.h"

namespace game {

class GamePlayCore;

// Moves tiles that are already on the field, when the perfect line has gone elsewhere.
class TileMoves {
public:
    explicit TileMoves(GamePlayCore& core) : core_(core) {}

    void OnSetNewPosForSync(TileBase& tile, float posY);  // to a height
    void OnChangePosForSync(TileBase& tile, float posY);  // by so many units
    void SetNewLaneForTile(TileBase& tile, const TileBase* previous);
    void RemoveTileForSync(TileBase& tile);
    void ReCaculateSync(const TileBase& tile);  // sets the clocks and the sound to its note
    static void ForceToSingleNote(NoteData& note);

    // The hold tile that lanes and boxes keep clear of, as it was when last looked for.
    void OnBeforeChangeNoteFollowSyncLine();
    bool IsInHoldTile(const TileBase& tile) const;
    bool CheckShouldRemoveDual(const TileBase* prevTile) const;  // no lane is free beside it and the hold tile

private:
    engine::Ref<TileBase> previousHoldTile;
    GamePlayCore& core_;
};

}  // namespace game
