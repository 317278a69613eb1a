/*
 * Shows a bonus as digits with a plus sign, placed at the field's right edge on first use.
 */
#include "game/effects/combo/EffectContents.h"

#include "game/effects/combo/EffectFever.h"
#include "game/effects/combo/streak/PerfectContinuity.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/ui/TovHelpers.h"

namespace game {

void EffectCoin::OnShowEffect(int value) {
    if (!std::exchange(isPlaced_, true))
        TovHelpers::SetX(Owner(), GamePlayCore::Instance().right->Position().x - posXWithRatio);
    // Three digits are the most that fit; other values leave the digits as they were.
    if (value <= 0 || value > 999) return;
    ShowDigits(mainRendr, value, phase_1, addSprite, 0);
    Replay(anm);
}

}  // namespace game
