/*
 * Evaluates keyed curves and colour gradients, parses both from short texts, and moves values
 * towards a target step by step. Both parsers go through EachKey(), which splits the words and
 * gives each a time; curves then derive their slopes from neighbouring keys. Evaluation finds the
 * surrounding pair of keys by binary search, so keys must stand in rising order of time.
 */
#include "engine/motion/Curve.h"

#include "engine/base/text/ParseNumber.h"
#include "engine/base/text/Text.h"

namespace engine {
namespace {

float Number(std::string_view text) {
    if (const auto number = ParseNumber<float>(text)) return *number;
    throw std::invalid_argument("\"" + std::string(text) + "\" is no number");
}

// Words with their times: "a b@0.2 c". Those without one are spread evenly.
void EachKey(std::string_view text, FunctionRef<void(float time, std::string_view word)> visit) {
    const std::vector<std::string> words = Split(text, " ", EmptyParts::Drop);
    if (words.empty()) throw std::invalid_argument("there is nothing in it");
    for (std::size_t i = 0; i < words.size(); ++i) {
        const std::string_view word = words[i];
        const std::size_t at = word.find('@');
        const float even = words.size() == 1 ? 0 : static_cast<float>(i) / static_cast<float>(words.size() - 1);
        visit(at == word.npos ? even : Number(word.substr(at + 1)), word.substr(0, at));
    }
}

}  // namespace

float Curve::At(float time) const {
    if (keys.empty()) return 0;
    if (time <= keys.front().time) return keys.front().value;
    if (time >= keys.back().time) return keys.back().value;
    // With both ends handled above, b is neither the first key nor past the last. It is the first
    // key later than time, so a->time <= time < b->time, and the length is above zero even where
    // keys share a time.
    const auto b =
        std::upper_bound(keys.begin(), keys.end(), time, [](float t, const CurveKey& k) { return t < k.time; });
    const auto a = b - 1;
    if (std::isinf(a->out) || std::isinf(b->in)) return a->value;  // a step
    const float length = b->time - a->time, t = (time - a->time) / length, t2 = t * t, t3 = t2 * t;
    // Cubic Hermite: slopes are per unit of time while t runs 0..1 between the keys, so they are
    // scaled by length.
    return (2 * t3 - 3 * t2 + 1) * a->value + (t3 - 2 * t2 + t) * length * a->out + (3 * t2 - 2 * t3) * b->value +
           (t3 - t2) * length * b->in;
}
Curve Curve::Straight(float from, float to, float seconds) {
    const float slope = (to - from) / seconds;
    return {{{0, from, slope, slope}, {seconds, to, slope, slope}}};
}
Curve Curve::EaseInOut(float from, float to, float seconds) { return {{{0, from, 0, 0}, {seconds, to, 0, 0}}}; }
Curve Curve::Flat(float value) { return {{{0, value, 0, 0}, {1, value, 0, 0}}}; }
// Each slope is that of the line between the two neighbours; an end key stands in for its missing
// one. For keys (0, 0), (0.2, 1) and (1, 0) the slopes become 5, 0 and -1.25.
void Curve::Smooth() {
    for (std::size_t i = 0; i < keys.size(); ++i) {
        const CurveKey& before = keys[i ? i - 1 : i];
        const CurveKey& after = keys[i + 1 < keys.size() ? i + 1 : i];
        keys[i].in = keys[i].out =
            after.time > before.time ? (after.value - before.value) / (after.time - before.time) : 0;
    }
}

Curve Curve::FromText(std::string_view text) {
    const bool smooth = text.starts_with('~');
    Curve curve;
    EachKey(text.substr(smooth ? 1 : 0), [&](float time, std::string_view word) {
        if (!curve.keys.empty() && time < curve.keys.back().time) throw std::invalid_argument("its times go back");
        curve.keys.push_back({time, Number(word)});
    });
    for (std::size_t i = 1; i < curve.keys.size(); ++i) {
        CurveKey &a = curve.keys[i - 1], &b = curve.keys[i];
        // Two keys at the same time make a jump; the slope is then 0, as there is no time to
        // divide by.
        a.out = b.in = b.time > a.time ? (b.value - a.value) / (b.time - a.time) : 0;
    }
    if (smooth) curve.Smooth();
    return curve;
}

Gradient Gradient::FromText(std::string_view text) {
    Gradient gradient;
    EachKey(text, [&](float time, std::string_view word) { gradient.keys.push_back({time, Color::FromText(word)}); });
    return gradient;
}

Color Gradient::At(float time) const {
    if (keys.empty()) return {};
    const auto b =
        std::upper_bound(keys.begin(), keys.end(), time, [](float t, const GradientKey& k) { return t < k.time; });
    if (b == keys.begin()) return b->color;
    if (b == keys.end()) return keys.back().color;
    const auto a = b - 1;
    const float t = (time - a->time) / (b->time - a->time);
    const auto mix = [t](float x, float y) { return x + (y - x) * t; };
    const Color &p = a->color, &q = b->color;
    return {mix(p.r, q.r), mix(p.g, q.g), mix(p.b, q.b), mix(p.a, q.a)};
}

float SmoothDamp(float current, float target, float& velocity, float smoothTime, float delta, float maxSpeed) {
    if (delta <= 0) return current;
    smoothTime = std::max(0.0001f, smoothTime);
    const float omega = 2 / smoothTime, x = omega * delta;
    // Approximates exp(-x): at x = 1 it gives 1 / 2.715, about 0.368.
    const float decay = 1 / (1 + x + 0.48f * x * x + 0.235f * x * x * x);
    const float most = maxSpeed * smoothTime;
    const float change = std::clamp(current - target, -most, most), goal = current - change;
    const float push = (velocity + omega * change) * delta;
    velocity = (velocity - omega * push) * decay;
    float next = goal + (change + push) * decay;
    // True once next is beyond target, whether current came from below or above. Velocity is
    // cleared so that the next call does not carry on past it.
    if ((target - current > 0) == (next > target)) {  // never beyond the target
        next = target;
        velocity = 0;
    }
    return next;
}
template <class V>
static V Damp(V current, V target, V& velocity, float smoothTime, float delta) {
    // Each axis is damped by itself and keeps its own velocity.
    for (int i = 0; i < V::length(); ++i)
        current[i] = SmoothDamp(current[i], target[i], velocity[i], smoothTime, delta);
    return current;
}
Vec2 SmoothDamp(Vec2 current, Vec2 target, Vec2& velocity, float smoothTime, float delta) {
    return Damp(current, target, velocity, smoothTime, delta);
}
Vec3 SmoothDamp(Vec3 current, Vec3 target, Vec3& velocity, float smoothTime, float delta) {
    return Damp(current, target, velocity, smoothTime, delta);
}
float MoveTowards(float current, float target, float most) {
    return std::abs(target - current) <= most ? target : current + std::copysign(most, target - current);
}

}  // namespace engine
