#pragma once
#include "engine/base/types/Type.h"

namespace game::brawnlark {

// How a move was answered.
enum class EMoveCompletionType : int {
    Missed = 0,
    Early = 1,
    Late = 2,
    Perfect = 3,
    Wrong = 4,
    NoMove = 5,  // a press while none was due
};
DESCRIBED_ENUM(EMoveCompletionType, Missed, Early, Late, Perfect, Wrong, NoMove)

}  // namespace game::brawnlark
