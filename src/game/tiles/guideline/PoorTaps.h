#pragma once
#include "game/gameplay/judging/HitPrecision.h"

namespace game {

// Counts poor taps in a row. The ticks of a held tile are no taps.
class PoorTaps {
public:
    int Count(const OnTileHit_PointerDownArgs& hit, HitPrecision poorFrom) {
        if (!hit.IsHoldTick) count_ = hit.Hit >= poorFrom ? count_ + 1 : 0;
        return count_;
    }
    void Forget() { count_ = 0; }

private:
    int count_ = 0;
};

}  // namespace game
