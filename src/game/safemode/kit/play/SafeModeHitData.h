#pragma once
#include "engine/base/math/Math.h"
#include "engine/base/types/Type.h"

namespace game::safemode {

// What a note of a two-lane chart is; its pictures and hit effects go by it.
enum class MerrowinNoteType : int { SingleUp = 0, SingleDown = 1, HoldUp = 2, HoldDown = 3, Dual = 4 };
DESCRIBED_ENUM(MerrowinNoteType, SingleUp, SingleDown, HoldUp, HoldDown, Dual)
enum class MerrowinLane : int { Up = 0, Down = 1 };
DESCRIBED_ENUM(MerrowinLane, Up, Down)

struct MerrowinNoteData {
    MerrowinNoteType type = MerrowinNoteType::SingleUp;
    float appearTime = 0;  // seconds of the song at which it is at its perfect point
    MerrowinLane lane = MerrowinLane::Up;
    float duration = 0;
};

enum class SafeModeHitResult : int { Perfect = 0, Good = 1, Miss = 2 };
DESCRIBED_ENUM(SafeModeHitResult, Perfect, Good, Miss)

// One judged note, as OnNoteHit tells of it.
struct SafeModeHitData {
    MerrowinNoteData noteData;
    SafeModeHitResult hitResult = SafeModeHitResult::Miss;
    engine::Vec2 hitPosition{0};  // in the world

    SafeModeHitData(MerrowinNoteData note, SafeModeHitResult result, float x, float y)
        : noteData(note), hitResult(result), hitPosition(x, y) {}
};

}  // namespace game::safemode
