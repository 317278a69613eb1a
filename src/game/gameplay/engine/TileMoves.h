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

private:
    GamePlayCore& core_;
};

}  // namespace game
