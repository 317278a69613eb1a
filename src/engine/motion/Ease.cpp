/*
 * Computes easing values from ten base functions, each written for the inward direction. Eased()
 * turns the enum value into a family and a direction, then mirrors or halves the inward function
 * for the outward and combined kinds. Linear and Flash stand outside this scheme and are answered
 * first.
 */
#include "engine/motion/Ease.h"

#include <numbers>

namespace engine {
namespace {

constexpr float kPi = std::numbers::pi_v<float>;

// Each family is written once, as it comes in; going out is the same seen backwards, and both is one half of each.
using Family = float (*)(float t, float amplitude, float period);

float Sine(float t, float, float) { return 1 - std::cos(t * kPi / 2); }
float Quad(float t, float, float) { return t * t; }
float Cubic(float t, float, float) { return t * t * t; }
float Quart(float t, float, float) { return t * t * t * t; }
float Quint(float t, float, float) { return t * t * t * t * t; }
// 2^-10 is not 0, so the start is set exactly.
float Expo(float t, float, float) { return t <= 0 ? 0 : std::pow(2.0f, 10 * (t - 1)); }
float Circ(float t, float, float) { return 1 - std::sqrt(std::max(0.0f, 1 - t * t)); }
float Back(float t, float overshoot, float) {
    const float s = overshoot == 0 ? 1.70158f : overshoot;
    return t * t * ((s + 1) * t - s);
}
float Elastic(float t, float amplitude, float period) {
    if (t <= 0 || t >= 1) return t <= 0 ? 0.0f : 1.0f;
    const float p = period == 0 ? 0.3f : period;
    // asin(1 / a) needs an a of at least 1.
    const float a = std::max(amplitude, 1.0f);
    const float shift = p / (2 * kPi) * std::asin(1 / a);
    return -a * std::pow(2.0f, 10 * (t - 1)) * std::sin((t - 1 - shift) * 2 * kPi / p);
}
float BounceOut(float t) {
    constexpr float n = 7.5625f, d = 2.75f;
    if (t < 1 / d) return n * t * t;
    if (t < 2 / d) return n * (t - 1.5f / d) * (t - 1.5f / d) + 0.75f;
    if (t < 2.5f / d) return n * (t - 2.25f / d) * (t - 2.25f / d) + 0.9375f;
    return n * (t - 2.625f / d) * (t - 2.625f / d) + 0.984375f;
}
float Bounce(float t, float, float) { return 1 - BounceOut(1 - t); }
// Runs between 0 and 1, turning back on each odd pass. An even whole count ends at 0 and an odd
// one at 1: 2 goes up and back, 3 goes up once more.
float Flashes(float t, float count) {
    const float n = count <= 0 ? 1 : count, at = t * n;
    const float within = at - std::floor(at);
    return t >= 1 ? (std::fmod(n, 2.0f) < 1 ? 0.0f : 1.0f) : (static_cast<int>(at) % 2 ? 1 - within : within);
}

// The order must follow the enum, which has In, Out and InOut for each family.
constexpr Family kFamilies[] = {&Sine, &Quad, &Cubic, &Quart, &Quint, &Expo, &Circ, &Elastic, &Back, &Bounce};

}  // namespace

float Eased(Ease ease, float t, float amplitude, float period) {
    if (ease == Ease::Linear) return t;
    if (ease == Ease::Flash) return Flashes(t, amplitude);
    // OutCubic has the value 8, so index is 7: 7 / 3 = 2 picks Cubic and 7 % 3 = 1 the outward
    // form.
    const int index = static_cast<int>(ease) - 1;
    const Family in = kFamilies[index / 3];
    if (index % 3 == 2) {  // both ways swing over as far as one does by itself
        if (in == &Back) amplitude = (amplitude == 0 ? 1.70158f : amplitude) * 1.525f;
        if (in == &Elastic && period == 0) period = 0.45f;
    }
    switch (index % 3) {
        case 0: return in(t, amplitude, period);
        case 1: return 1 - in(1 - t, amplitude, period);
        default: return t < 0.5f ? in(t * 2, amplitude, period) / 2 : 1 - in(2 - t * 2, amplitude, period) / 2;
    }
}

}  // namespace engine
