#pragma once
#include "engine/base/math/Math.h"

namespace engine {

class Sprite;

enum class SpriteMode : std::uint8_t { Simple, Sliced, Tiled, Filled };
enum class TileMode : std::uint8_t { Continuous, Adaptive };  // cut at the end, or stretched to whole tiles
enum class FillMethod : std::uint8_t { Horizontal, Vertical, Radial90, Radial180, Radial360 };
// Where filling begins: a side, or for a quarter turn a corner.
enum class FillFrom : std::uint8_t { Left, Bottom, Right, Top, BottomLeft, BottomRight, TopRight, TopLeft };
DESCRIBED_ENUM(SpriteMode, Simple, Sliced, Tiled, Filled)
DESCRIBED_ENUM(TileMode, Continuous, Adaptive)
DESCRIBED_ENUM(FillMethod, Horizontal, Vertical, Radial90, Radial180, Radial360)
DESCRIBED_ENUM(FillFrom, Left, Bottom, Right, Top, BottomLeft, BottomRight, TopRight, TopLeft)

// How a sprite covers a rectangle: the same in the world and in the interface.
struct SpriteShape {
    SpriteMode mode = SpriteMode::Simple;
    TileMode tileMode = TileMode::Continuous;
    float adaptiveThreshold = 0.5f;  // from which part of a tile on one more is squeezed in
    bool fillsCenter = true;         // of what is sliced or tiled
    FillMethod fillMethod = FillMethod::Horizontal;
    FillFrom fillFrom = FillFrom::Left;
    bool clockwise = true;
    float fillAmount = 1;
    friend bool operator==(const SpriteShape&, const SpriteShape&) = default;
};

struct Corner {
    Vec2 at, uv;
};

// Adds four corners for each piece, counter-clockwise. `unit` is the length of one pixel of the sprite's texture.
void Cover(std::vector<Corner>& corners, const Sprite& sprite, const SpriteShape& shape, const Rect& area, float unit);

}  // namespace engine
