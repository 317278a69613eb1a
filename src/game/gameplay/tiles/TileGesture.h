#pragma once
#include "engine/base/math/Math.h"

namespace game {

class TileBase;

// Where a finger that has come down on a tile must be now to play it: it swipes along an arrow, goes with a strip, and
// rests on all else. Places are the screen's.
engine::Vec2 TileGesture(const TileBase& tile, engine::Vec2 pressed);

}  // namespace game
