#pragma once
#include "engine/base/math/Math.h"

namespace engine {

// A value over time, drawn through keys with slopes; clamped at its ends. In data also a text: the values in their
// order, with a time where they are not evenly spread over 0..1, joined by straight lines, or smoothly after a "~":
//     "0 1 0"    "0 1@0.2 0"    "~ 0 1@0.2 0"
struct CurveKey {
    float time = 0, value = 0, in = 0, out = 0;  // slopes on arriving and leaving
    DESCRIBED(CurveKey, time, value, in, out)
};
struct Curve {
    std::vector<CurveKey> keys;
    float At(float time) const;
    float Duration() const { return keys.empty() ? 0 : keys.back().time; }
    static Curve Straight(float from, float to, float seconds = 1);
    static Curve EaseInOut(float from, float to, float seconds = 1);
    static Curve Flat(float value);
    // Slopes that make the curve run smoothly through its keys.
    void Smooth();
    static Curve FromText(std::string_view text);  // throws for what is none
    DESCRIBED(Curve, keys)
};

// Colours over 0..1. In data also a text: "gold goldPale@0.2 #FFFFFF00".
struct GradientKey {
    float time = 0;
    Color color;
    DESCRIBED(GradientKey, time, color)
};
struct Gradient {
    std::vector<GradientKey> keys;
    Color At(float time) const;
    static Gradient FromText(std::string_view text);
    DESCRIBED(Gradient, keys)
};

// Moves towards a target like a critically damped spring; `velocity` is kept by the caller between calls.
float SmoothDamp(float current, float target, float& velocity, float smoothTime, float delta, float maxSpeed = 1e9f);
Vec2 SmoothDamp(Vec2 current, Vec2 target, Vec2& velocity, float smoothTime, float delta);
Vec3 SmoothDamp(Vec3 current, Vec3 target, Vec3& velocity, float smoothTime, float delta);
float MoveTowards(float current, float target, float most);

}  // namespace engine
