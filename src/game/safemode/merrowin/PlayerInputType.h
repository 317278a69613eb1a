/*
 * Names the input events that travel as payload from the player's input to the merrow and on to
 * the notes.
 */
#pragma once
#include "engine/base/types/Type.h"

namespace game::merrowin {

enum class PlayerInputType : int {
    PressUp = 0,
    PressDown = 1,
    HoldUp = 2,
    HoldDown = 3,
    PressBoth = 4,
    HoldBoth = 5,
    ReleaseUp = 6,
    ReleaseDown = 7,
};
DESCRIBED_ENUM(PlayerInputType, PressUp, PressDown, HoldUp, HoldDown, PressBoth, HoldBoth, ReleaseUp, ReleaseDown)

}  // namespace game::merrowin
