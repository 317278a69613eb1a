#pragma once
#include "engine/base/math/Math.h"
#include "engine/base/types/Ref.h"

namespace game {

class TileBase;

// How near to the perfect line a tile was hit; smaller is better.
enum class HitPrecision : int { NONE = -1, PERFECT = 0, GREAT = 1, GOOD = 2, BAD = 3, MISSED = 4 };
DESCRIBED_ENUM(HitPrecision, NONE, PERFECT, GREAT, GOOD, BAD, MISSED)

// Keeps a streak of perfect hits going.
inline bool CheckIsPassStreak(HitPrecision hit) { return hit == HitPrecision::PERFECT || hit == HitPrecision::GREAT; }

// A judged hit.
struct OnTileHit_PointerDownArgs {
    engine::Ref<TileBase> Tile;
    engine::Vec3 WorldPosition{0};
    HitPrecision Hit = HitPrecision::NONE;
    bool IsTooEarly = false;  // the tile's middle was still above the line
    bool IsHoldTick = false;  // no new tap: a held tile repeats how it was hit
};

}  // namespace game
