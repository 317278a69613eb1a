#pragma once
#include "game/gameplay/tiles/TileBase.h"

namespace game {

class GamePlayCore;

// Moves tiles that are already on the field, when the perfect line has gone elsewhere.
class TileMoves {
public:
    explicit TileMoves(GamePlayCore& core) : core_(core) {}

    void OnSetNewPosForSync(TileBase& tile, float posY);  // to a height
    void OnChangePosForSync(TileBase& tile, float posY);  // by a way
    void SetNewLaneForTile(TileBase& tile, const TileBase* previous);
    void RemoveTileForSync(TileBase& tile);
    void ReCaculateSync(const TileBase& tile);  // the clocks go to its note
    static void ForceToSingleNote(NoteData& note);

    // The hold tile that lanes and boxes keep clear of, as it was when last looked for.
    void OnBeforeChangeNoteFollowSyncLine();
    bool IsInHoldTile(const TileBase& tile) const;
    bool CheckShouldRemoveDual(const TileBase* prevTile) const;  // it and the hold tile take both outer lanes

private:
    engine::Ref<TileBase> previousHoldTile;
    GamePlayCore& core_;
};

}  // namespace game
