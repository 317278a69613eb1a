/*
 * Runs a cycle of four quarters: y grows and shrinks back, then x and y do so together. The scale
 * is computed afresh from the timer, while the position is shifted by the change since the last
 * frame.
 */
#include "game/effects/designer/motion/FireObj.h"

#include "engine/time/Clock.h"
#include "game/effects/Showing.h"

namespace game {

using engine::TheClock;
using engine::Vec3;

void FireObj::OnFirstFrame() {
    initialPosition = Owner().LocalPosition();
    ResetAnimation();
}

void FireObj::ResetAnimation() {
    timer = 0;
    Owner().SetLocalScale(initialScale);
    Owner().SetLocalPosition(initialPosition);
}

void FireObj::OnFrame() {
    if (cycleDuration <= 0) return;
    timer = Wrapped(timer + TheClock().delta, cycleDuration);
    // In a cycle of 2 seconds, a timer of 0.75 gives 1.5: y is halfway through shrinking.
    const float quarters = timer / cycleDuration * 4;
    const float eased = Clamp01(scaleCurve.At(Wrapped(quarters, 1)));
    const Vec3 most = quarters < 2 ? Vec3(1, yScaleMultiplier, 1) : Vec3(xyScaleMultiplier, xyScaleMultiplier, 1);
    const Vec3 scale = initialScale * glm::mix(Vec3(1), most, Wrapped(quarters, 2) < 1 ? eased : 1 - eased);
    // Compares with the scale still in place, so it must come before SetLocalScale.
    const float rise = (scale.y - Owner().LocalScale().y) * initialScale.y / 2;
    Owner().SetLocalScale(scale);
    if (fixBottomPosition) Owner().SetPosition(Owner().Position() + Owner().Rotation() * Vec3(0, rise, 0));
}

}  // namespace game
