/*
 * Gives TileRed a further described class, without fields or behaviour of its own.
 */
#pragma once
#include "game/gameplay/tiles/red/TileRed.h"

namespace game {

class TileShortRed : public TileRed {
public:
    DESCRIBED(TileShortRed)
};

}  // namespace game
