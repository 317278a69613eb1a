#pragma once
#include "engine/base/math/Math.h"
#include "engine/base/types/Type.h"

namespace game {

struct NoteData;

// Where a flick tile's arrow points.
enum class FlickDirection : int { LEFT = 0, RIGHT = 1, UP = 2, DOWN = 3 };
DESCRIBED_ENUM(FlickDirection, LEFT, RIGHT, UP, DOWN)

FlickDirection GetNoteDirection(const NoteData& note);
std::string_view ToAnimationName(FlickDirection direction);  // of the arrow: "arrow_left"
engine::Vec2 GetDirectionVector(FlickDirection direction);

}  // namespace game
