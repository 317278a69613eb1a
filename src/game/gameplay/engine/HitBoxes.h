#pragma once
#include "engine/base/Prelude.h"

namespace game {

// How large the area is in which a tile can be touched: taller than the tile, so neighbours overlap.
struct HitBoxes {
    struct Box {
        float height = 7.2f, offset = 3;
    };
    // An experiment may say otherwise: {"max_scale_short", "max_scale_long", "loop_increase", "hitbox_side"}.
    void ReadOptions();
    void Calculate(float tileSizeX, float tileSizeY, int loop);

    float width = 2.46f;
    Box forLong, forShort;

private:
    int side_ = 0;                                       // 1 and 2 follow the height of a tile, 0 is as it always was
    float growth_ = 0.25f;                               // with each round, in tiles
    float highestForLong_ = 2.5f, highestForShort_ = 2;  // in tiles
};

}  // namespace game
