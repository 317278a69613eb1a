#pragma once
#include "engine/base/math/Math.h"

namespace engine {
class SpriteRenderer;
}  // namespace engine

namespace game {

// A copy of a tile's picture that lights up over it.
struct TileFlash {
    // Lays `copy` over the tile's picture, or hangs it from `overridePosition`.
    static void LayOver(engine::SpriteRenderer& copy, const engine::SpriteRenderer& tile,
                        std::optional<engine::Vec3> overridePosition);
    static void Write(engine::SpriteRenderer& renderer, float whiteIntensity, float overallAlpha);
};

}  // namespace game
