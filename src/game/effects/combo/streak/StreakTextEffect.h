/*
 * Declares a streak number that pops on judged taps or on request and decays on each frame.
 */
#pragma once
#include "engine/motion/Curve.h"
#include "engine/motion/Tween.h"
#include "game/effects/combo/streak/StreakPop.h"
#include "game/gameplay/judging/HitPrecision.h"

namespace game {

// Follows the streak of Perfect and Great hits.
class StreakTextEffect : public StreakPop {
public:
    engine::Curve _popUpCurve = engine::Curve::EaseInOut(0, 1), _popDownCurve = engine::Curve::EaseInOut(0, 1);

    // Asking for at least one step makes the same streak pop again when triggered twice, while 0
    // still resets the pose.
    void TriggerEffect(int streak) { Follow(streak, 1); }
    DESCRIBED(StreakTextEffect, _popUpCurve, _popDownCurve)

private:
    void OnEnabled() override;
    void OnFrame() override { DecayScaleAndRotation(); }
    void OnJudged(const OnTileHit_PointerDownArgs&);
    void ShapePop(engine::Tween& up, engine::Tween& down, engine::Vec3 scale) override;
};

}  // namespace game
