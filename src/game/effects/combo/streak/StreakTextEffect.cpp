/*
 * Passes the current streak to Follow on each judged tap, whatever the judgement, and gives both
 * halves of the pop their own curves.
 */
#include "game/effects/combo/streak/StreakTextEffect.h"

#include "game/gameplay/judging/NoteHitPrecisionLogic.h"
#include "game/player/inventory/Counter.h"

namespace game {

using engine::Vec3;

void StreakTextEffect::OnEnabled() {
    // The first streak after enabling then counts in full.
    _lastValue = 0;
    Listen(NoteHitPrecisionLogic::OnTileHit_PointerDown(), {this, &StreakTextEffect::OnJudged});
}

void StreakTextEffect::OnJudged(const OnTileHit_PointerDownArgs&) { Follow(TheCounter().current_perfect_streak, 0); }

void StreakTextEffect::ShapePop(engine::Tween& up, engine::Tween& down, Vec3 scale) {
    up.SetEase(_popUpCurve);
    down.SetEase(_popDownCurve);
    Owner().SetLocalScale(scale);
}

}  // namespace game
