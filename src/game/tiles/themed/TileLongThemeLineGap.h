#pragma once
#include "game/tiles/long/TileLongDefault.h"

namespace game {

// The usual long tile, its line ending farther from the tile's end.
class TileLongThemeLineGap : public TileLongDefault {
public:
    float offsetYDivisor = 1.2f;  // of a tile's height
    DESCRIBED(TileLongThemeLineGap, offsetYDivisor)

protected:
    float GetSpriteLineOffsetY() const override { return tileSizeY / offsetYDivisor; }
};

}  // namespace game
