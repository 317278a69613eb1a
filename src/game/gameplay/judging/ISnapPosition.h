#pragma once
#include "engine/base/math/Math.h"

namespace game {

class TileBase;

// Says where on the perfect line the light of a held tile may stay.
class ISnapPosition {
public:
    virtual ~ISnapPosition() = default;
    virtual std::optional<engine::Vec3> GetSnapPosition(const TileBase* tile) const = 0;  // none: it was not hit well
};

}  // namespace game
