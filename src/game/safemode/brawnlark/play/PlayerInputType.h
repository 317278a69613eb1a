#pragma once
#include "engine/base/types/Type.h"

namespace game::brawnlark {

// The three buttons: middle, left, right.
enum class PlayerInputType : int { Space = 0, LeftArrow = 1, RightArrow = 2 };
DESCRIBED_ENUM(PlayerInputType, Space, LeftArrow, RightArrow)

}  // namespace game::brawnlark
