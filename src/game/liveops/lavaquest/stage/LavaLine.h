#pragma once
#include "engine/draw/SpriteRenderer.h"

namespace game {

// Cuts pictures off at the line where they stand in the lava. Who is wholly above it is drawn like any other picture:
// values of its own would cost each runner a draw call.
struct LavaLine {
    static constexpr float kSunkenScale = 0.9f;  // of who lies in the lava

    float curvePower = 2;  // how the line bends around them
    float edgeSoftness = 0.2f;

    void Submerge(engine::SpriteRenderer& picture, float part) const;  // 0: above the lava, 1: below it
};

}  // namespace game
