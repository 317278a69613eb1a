/*
 * Adds only a type of its own to TileRed.
 */
#pragma once
#include "game/tiles/red/TileRed.h"

namespace game {

class TileShortRed : public TileRed {
public:
    DESCRIBED(TileShortRed)
};

}  // namespace game
