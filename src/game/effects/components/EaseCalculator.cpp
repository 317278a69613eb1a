/*
 * Bends a progress value along one of thirty easing curves. CalculatorProgress picks the curve
 * from a table by its distance from InSine, and many of the curves are built from their "in" form
 * through Out and InOut. Input is meant to run from 0 to 1 and is not clamped, while the back and
 * elastic curves can return values outside that range.
 */
#include "game/effects/components/EaseCalculator.h"

namespace game::EaseCalculator {
namespace {

using EaseFunction = float (*)(float);

constexpr float kPi = 3.1415927f;
constexpr float kBack = 1.70158f, kBackInOut = 2.5949094f;
// These are a full turn divided by 3 and by 4.5, in radians.
constexpr float kElastic = 2.0943952f, kElasticInOut = 1.3962635f;

// Every "out" curve is its "in" curve turned round, and every "in-out" one is half of each.
float Out(EaseFunction in, float x) { return 1 - in(1 - x); }
// Each half runs the curve at double speed and half height: with EaseInQuad, 0.25 gives 0.125 and
// 0.75 gives 0.875.
float InOut(EaseFunction in, float x) { return x < 0.5f ? in(2 * x) / 2 : 1 - in(2 - 2 * x) / 2; }

// Dips deeper than EaseInBack, about -0.2 against -0.09 at 0.5, because InOut halves the dip.
float InBackFurther(float x) { return x * x * ((kBackInOut + 1) * x - kBackInOut); }

}  // namespace

float EaseInSine(float x) { return 1 - std::cos(x * kPi / 2); }
float EaseOutSine(float x) { return std::sin(x * kPi / 2); }
float EaseInOutSine(float x) { return -(std::cos(kPi * x) - 1) / 2; }
float EaseInQuad(float x) { return x * x; }
float EaseOutQuad(float x) { return Out(EaseInQuad, x); }
float EaseInOutQuad(float x) { return InOut(EaseInQuad, x); }
float EaseInCubic(float x) { return x * x * x; }
float EaseOutCubic(float x) { return Out(EaseInCubic, x); }
float EaseInOutCubic(float x) { return InOut(EaseInCubic, x); }
float EaseInQuart(float x) { return x * x * x * x; }
float EaseOutQuart(float x) { return Out(EaseInQuart, x); }
float EaseInOutQuart(float x) { return InOut(EaseInQuart, x); }
float EaseInQuint(float x) { return x * x * x * x * x; }
float EaseOutQuint(float x) { return Out(EaseInQuint, x); }
float EaseInOutQuint(float x) { return InOut(EaseInQuint, x); }
// The power alone would give about 0.001 at 0, so the start is pinned. The curves built on this
// one get exact ends from it.
float EaseInExpo(float x) { return x == 0 ? 0 : std::exp2(10 * x - 10); }
float EaseOutExpo(float x) { return Out(EaseInExpo, x); }
float EaseInOutExpo(float x) { return InOut(EaseInExpo, x); }
// Needs x within -1 to 1, as the root of a negative number is NaN.
float EaseInCirc(float x) { return 1 - std::sqrt(1 - x * x); }
float EaseOutCirc(float x) { return Out(EaseInCirc, x); }
float EaseInOutCirc(float x) { return InOut(EaseInCirc, x); }
float EaseInBack(float x) { return x * x * ((kBack + 1) * x - kBack); }
float EaseOutBack(float x) { return Out(EaseInBack, x); }
float EaseInOutBack(float x) { return InOut(InBackFurther, x); }
// Bounce is written the other way about: the "out" curve holds the formula, and turning it round
// gives the "in" curve.
float EaseInBounce(float x) { return Out(EaseOutBounce, x); }
float EaseInOutBounce(float x) { return InOut(EaseInBounce, x); }

float EaseInElastic(float x) {
    // The formula would leave about -0.0005 at 0, so both ends are returned as they are.
    if (x == 0 || x == 1) return x;
    return -std::exp2(10 * x - 10) * std::sin((10 * x - 10.75f) * kElastic);
}

float EaseOutElastic(float x) {
    if (x == 0 || x == 1) return x;
    return std::exp2(-10 * x) * std::sin((10 * x - 0.75f) * kElastic) + 1;
}

float EaseInOutElastic(float x) {
    if (x == 0 || x == 1) return x;
    // One swing serves both halves, growing up to the middle and dying away after it. At 0.5 it is
    // -0.5, so both branches meet at 0.5.
    const float swing = std::sin((20 * x - 11.125f) * kElasticInOut) / 2;
    return x < 0.5f ? -std::exp2(20 * x - 10) * swing : std::exp2(10 - 20 * x) * swing + 1;
}

float EaseOutBounce(float x) {
    // Each arc is a parabola with its lowest point at middle and height. An x of 0.5 falls in the
    // second and gives about 0.766.
    const auto arc = [x](float middle, float height) { return 7.5625f * (x - middle) * (x - middle) + height; };
    if (x < 0.36363637f) return arc(0, 0);
    if (x < 0.72727275f) return arc(0.54545456f, 0.75f);
    if (static_cast<double>(x) < 2.5 / 2.75) return arc(0.8181818f, 0.9375f);
    return arc(0.95454544f, 0.984375f);
}

// The table has to keep the order of EaseType from InSine on, since position alone links the two.
float CalculatorProgress(float percentTime, EaseType easeType) {
    // clang-format off
    static constexpr std::array<EaseFunction, 30> kCurves{
        EaseInSine, EaseOutSine, EaseInOutSine,           EaseInQuad, EaseOutQuad, EaseInOutQuad,
        EaseInCubic, EaseOutCubic, EaseInOutCubic,        EaseInQuart, EaseOutQuart, EaseInOutQuart,
        EaseInQuint, EaseOutQuint, EaseInOutQuint,        EaseInExpo, EaseOutExpo, EaseInOutExpo,
        EaseInCirc, EaseOutCirc, EaseInOutCirc,           EaseInElastic, EaseOutElastic, EaseInOutElastic,
        EaseInBack, EaseOutBack, EaseInOutBack,           EaseInBounce, EaseOutBounce, EaseInOutBounce};
    // clang-format on
    const auto index = static_cast<std::size_t>(easeType) - static_cast<std::size_t>(EaseType::InSine);
    // A type before InSine wraps to a huge unsigned index, so it fails the test like one past the
    // end, and progress stays linear.
    return index < kCurves.size() ? kCurves[index](percentTime) : percentTime;
}

}  // namespace game::EaseCalculator
