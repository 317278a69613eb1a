#pragma once
#include "engine/base/math/Math.h"

namespace game {

class TileBase;

// Whom a tile asks whether a press on it counts.
class ICheckHitTile {
public:
    virtual ~ICheckHitTile() = default;
    virtual bool ShoudBeCountAsHit(const TileBase& tile, engine::Vec3 point) const = 0;
};

}  // namespace game
