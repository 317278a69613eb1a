/*
 * Blends a start value into an end value along a chosen easing curve. GetValue turns time into a
 * share of the way, passes it through CalculatorProgress and scales the difference between the
 * ends by the result. The float and vector helpers fix the value type and forward to it. No state
 * is kept, so callers supply their own elapsed time on each call.
 */
#pragma once
#include "engine/base/math/Math.h"

namespace game {

// Unused in the game.
// clang-format off
enum class EaseType : int {
    // Values count up from 0, so a kind inserted in the middle renumbers those after it.
    Unset = 0, Linear, InSine, OutSine, InOutSine, InQuad, OutQuad, InOutQuad, InCubic, OutCubic, InOutCubic,
    InQuart, OutQuart, InOutQuart, InQuint, OutQuint, InOutQuint, InExpo, OutExpo, InOutExpo, InCirc, OutCirc,
    InOutCirc, InElastic, OutElastic, InOutElastic, InBack, OutBack, InOutBack, InBounce, OutBounce, InOutBounce,
    Flash, InFlash, OutFlash, InOutFlash
};
// clang-format on
DESCRIBED_ENUM(EaseType, Unset, Linear, InSine, OutSine, InOutSine, InQuad, OutQuad, InOutQuad, InCubic, OutCubic,
               InOutCubic, InQuart, OutQuart, InOutQuart, InQuint, OutQuint, InOutQuint, InExpo, OutExpo, InOutExpo,
               InCirc, OutCirc, InOutCirc, InElastic, OutElastic, InOutElastic, InBack, OutBack, InOutBack, InBounce,
               OutBounce, InOutBounce, Flash, InFlash, OutFlash, InOutFlash)

// Named easing curves for code that keeps its own time and needs no tween.
namespace EaseCalculator {

float CalculatorProgress(float percentTime, EaseType easeType);  // not clamped; flashes and unknown kinds are linear

template <class T>
T GetValue(T from, T to, float percentTime, EaseType ease) {
    // Only the time is clamped, not the curve's result, so a curve that rises above 1 carries the
    // value past `to`. Linear from 10 to 20 at 0.25 gives 12.5.
    return from + (to - from) * CalculatorProgress(std::clamp(percentTime, 0.0f, 1.0f), ease);
}
template <class T>
T GetValue(T from, T to, float time, float progress, EaseType ease) {  // `progress` seconds of `time` have passed
    // A duration of 0 or less counts as finished, which avoids the division and yields the curve's
    // end. With `time` 2 and `progress` 0.5 the share is 0.25.
    return GetValue(from, to, time > 0 ? progress / time : 1, ease);
}

// `rest` is either share and ease, or duration, elapsed time and ease; the number of arguments
// picks the overload.
template <class... Rest>
float GetFloatValue(float from, float to, Rest... rest) {
    return GetValue<float>(from, to, rest...);
}
template <class... Rest>
engine::Vec2 GetVector2Value(engine::Vec2 from, engine::Vec2 to, Rest... rest) {
    return GetValue<engine::Vec2>(from, to, rest...);
}
template <class... Rest>
engine::Vec3 GetVector3Value(engine::Vec3 from, engine::Vec3 to, Rest... rest) {
    return GetValue<engine::Vec3>(from, to, rest...);
}

// clang-format off
float EaseInSine(float progress), EaseOutSine(float progress), EaseInOutSine(float progress);
float EaseInQuad(float progress), EaseOutQuad(float progress), EaseInOutQuad(float progress);
float EaseInCubic(float progress), EaseOutCubic(float progress), EaseInOutCubic(float progress);
float EaseInQuart(float progress), EaseOutQuart(float progress), EaseInOutQuart(float progress);
float EaseInQuint(float progress), EaseOutQuint(float progress), EaseInOutQuint(float progress);
float EaseInExpo(float progress), EaseOutExpo(float progress), EaseInOutExpo(float progress);
float EaseInCirc(float progress), EaseOutCirc(float progress), EaseInOutCirc(float progress);
float EaseInElastic(float progress), EaseOutElastic(float progress), EaseInOutElastic(float progress);
float EaseInBack(float progress), EaseOutBack(float progress), EaseInOutBack(float progress);
float EaseInBounce(float progress), EaseOutBounce(float progress), EaseInOutBounce(float progress);
// clang-format on

}  // namespace EaseCalculator

}  // namespace game
