/*
 * Builds ready-made tweens that move, scale, turn, punch, shake or jump objects. A getter and a
 * setter of an Entity go into a TweenOf, whose constructor hands the tween to Tweens at once, so
 * ease and way are set on one already registered. The start is normally read when the tween
 * begins, and a way therefore gets it as an argument. The lambdas hold the entity by reference,
 * which relies on the tween ending with its target.
 */
#include "engine/motion/TweenValue.h"

#include <numbers>

#include "engine/base/math/Random.h"

namespace engine {
namespace {

using Place = TweenOf<Vec3>;

Place Tween3(Entity& e, Vec3 (Entity::*get)() const, void (Entity::*set)(Vec3), Vec3 end, double seconds) {
    return {e, [&e, get] { return (e.*get)(); }, [&e, set](const Vec3& v) { (e.*set)(v); }, end, seconds};
}
Place Local(Entity& e, Vec3 end, double s) {
    return Tween3(e, &Entity::LocalPosition, &Entity::SetLocalPosition, end, s);
}
Place Size(Entity& e, Vec3 end, double s) { return Tween3(e, &Entity::LocalScale, &Entity::SetLocalScale, end, s); }
Place Angles(Entity& e, Vec3 end, double s) { return Tween3(e, &Entity::LocalAngles, &Entity::SetLocalAngles, end, s); }

// A swing that dies away: `vibrato` half swings a second, the back swings weakened by the elasticity.
Tween Punched(Place tween, Vec3 punch, double seconds, int vibrato, float elasticity) {
    // At least two half swings, out and back; vibrato 10 over 0.5 seconds gives 5.
    const int swings = std::max(2, static_cast<int>(vibrato * seconds));
    // The default OutQuad would crowd the swings towards the beginning.
    tween.SetEase(Ease::Linear);
    tween.Value().way = [=](const Vec3& start, const Vec3&, float t) {
        // An ease set later may overshoot; past 1 the factor 1 - t would turn negative and swing
        // again.
        if (t >= 1) return start;
        const float wave = std::sin(t * static_cast<float>(swings) * std::numbers::pi_v<float>);
        // With 5 swings at t = 0.3 the wave is -1, so elasticity 0.5 gives -0.35 of the punch.
        return start + punch * wave * (1 - t) * (wave < 0 ? elasticity : 1.0f);
    };
    return tween;
}

// Random directions that lose strength; drawn once, so that a rewound shake repeats itself.
Tween Shaken(Place tween, Vec3 strength, double seconds, int vibrato, float randomness) {
    const auto count = static_cast<std::size_t>(std::max(2, static_cast<int>(vibrato * seconds)));
    // The first and last offsets stay zero, so the shake begins and ends on the start value.
    std::vector<Vec3> offsets(count + 1, Vec3(0));
    float angle = TheRandom().Float(0, 360);
    for (std::size_t i = 1; i < count; ++i) {
        // Roughly opposite to the last direction; randomness is the most it strays, in degrees.
        angle += 180 + TheRandom().Float(-randomness, randomness);
        const float turn = glm::radians(angle), left = 1 - static_cast<float>(i) / static_cast<float>(count);
        offsets[i] = strength * left * Vec3(std::cos(turn), std::sin(turn), std::cos(turn * 1.7f));
    }
    tween.SetEase(Ease::Linear);
    tween.Value().way = [offsets](const Vec3& start, const Vec3&, float t) {
        const float at = std::clamp(t, 0.0f, 1.0f) * static_cast<float>(offsets.size() - 1);
        // At t = 1 the index would be that of the last offset, which has no successor to mix with;
        // the pair before it is used with weight 1.
        const auto i = std::min(static_cast<std::size_t>(at), offsets.size() - 2);
        return start + Mix(offsets[i], offsets[i + 1], at - static_cast<float>(i));
    };
    return tween;
}

// Passes through the points and gives each stretch equal time, whatever its length. Needs two
// points or more; with four, t = 0.5 gives i = 1 and u = 0.5, between p[1] and p[2].
Vec3 CatmullRom(const std::vector<Vec3>& p, float t) {
    const auto last = static_cast<int>(p.size()) - 1;
    const float at = t * static_cast<float>(last);
    const int i = std::clamp(static_cast<int>(at), 0, last - 1);
    const float u = at - static_cast<float>(i);
    const auto point = [&](int k) {  // the ends are continued by mirroring
        if (k < 0) return p[0] * 2.0f - p[1];
        if (k > last) return p[static_cast<std::size_t>(last)] * 2.0f - p[static_cast<std::size_t>(last - 1)];
        return p[static_cast<std::size_t>(k)];
    };
    const Vec3 a = point(i - 1), b = point(i), c = point(i + 1), d = point(i + 2);
    return 0.5f * (2.0f * b + (c - a) * u + (2.0f * a - 5.0f * b + 4.0f * c - d) * u * u +
                   (3.0f * b - a - 3.0f * c + d) * u * u * u);
}
// Needs at least four points, or stretches - 1 would wrap around. Neighbouring stretches share a
// point: of seven points, t = 0.75 takes p[3] to p[6] with u = 0.5.
Vec3 Bezier(const std::vector<Vec3>& p, float t) {  // start, then for each stretch: handle, handle, end
    const auto stretches = (p.size() - 1) / 3;
    const float at = t * static_cast<float>(stretches);
    const auto i = std::min(static_cast<std::size_t>(std::max(0.0f, at)), stretches - 1);
    const float u = at - static_cast<float>(i), v = 1 - u;
    const Vec3* q = &p[i * 3];
    return v * v * v * q[0] + 3 * v * v * u * q[1] + 3 * v * u * u * q[2] + u * u * u * q[3];
}
Vec3 Straight(const std::vector<Vec3>& p, float t) {
    const float at = t * static_cast<float>(p.size() - 1);
    const auto i = std::min(static_cast<std::size_t>(std::max(0.0f, at)), p.size() - 2);
    return Mix(p[i], p[i + 1], at - static_cast<float>(i));
}

}  // namespace

void ThrowNoMember(const Component& target, std::string_view name) {
    throw std::invalid_argument("nothing to move there: " + std::string(target.GetType().name) + "." +
                                std::string(name));
}

Place MoveTo(Entity& e, Vec3 position, double s) {
    return Tween3(e, &Entity::Position, &Entity::SetPosition, position, s);
}
Place MoveLocalTo(Entity& e, Vec3 position, double s) { return Local(e, position, s); }
// The setter writes back the other two numbers as they are at that moment, so x and y can be
// tweened at the same time.
static TweenOf<float> Axis(Entity& e, int axis, float end, double s) {
    return {e, [&e, axis] { return e.LocalPosition()[axis]; },
            [&e, axis](const float& v) {
                Vec3 p = e.LocalPosition();
                p[axis] = v;
                e.SetLocalPosition(p);
            },
            end, s};
}
TweenOf<float> MoveLocalXTo(Entity& e, float x, double s) { return Axis(e, 0, x, s); }
TweenOf<float> MoveLocalYTo(Entity& e, float y, double s) { return Axis(e, 1, y, s); }
Place ScaleTo(Entity& e, Vec3 scale, double s) { return Size(e, scale, s); }
Place ScaleTo(Entity& e, float scale, double s) { return Size(e, Vec3(scale), s); }
Place TurnTo(Entity& e, Vec3 degrees, double s) {
    Place tween = Angles(e, degrees, s);
    tween.Value().way = [](const Vec3& start, const Vec3& end, float t) {
        Vec3 way = end - start;
        // Brings each angle within half a turn either way: 350 to 10 is -340, which becomes +20,
        // so the tween ends at 370 and not at 10.
        for (int i = 0; i < 3; ++i) way[i] -= 360 * std::round(way[i] / 360);
        return start + way * t;
    };
    return tween;
}
// Has no way of its own, so 720 degrees stay two full turns.
Place TurnBy(Entity& e, Vec3 degrees, double s) { return Angles(e, degrees, s).By(); }

Tween PunchPosition(Entity& e, Vec3 punch, double s, int vibrato, float elasticity) {
    return Punched(Local(e, {}, s), punch, s, vibrato, elasticity);
}
Tween PunchScale(Entity& e, Vec3 punch, double s, int vibrato, float elasticity) {
    return Punched(Size(e, {}, s), punch, s, vibrato, elasticity);
}
Tween PunchRotation(Entity& e, Vec3 degrees, double s, int vibrato, float elasticity) {
    return Punched(Angles(e, {}, s), degrees, s, vibrato, elasticity);
}
Tween ShakePosition(Entity& e, double s, Vec3 strength, int vibrato, float randomness) {
    return Shaken(Local(e, {}, s), strength, s, vibrato, randomness);
}
Tween ShakeRotation(Entity& e, double s, Vec3 degrees, int vibrato, float randomness) {
    return Shaken(Angles(e, {}, s), degrees, s, vibrato, randomness);
}
Tween JumpTo(Entity& e, Vec3 position, float height, int jumps, double s) {
    Place tween = Local(e, position, s);
    tween.SetEase(Ease::Linear);
    tween.Value().way = [=](const Vec3& start, const Vec3& end, float t) {
        if (t >= 1) return end;
        // Within each jump u runs from 0 to 1, and 4u(1 - u) peaks at 1 in the middle: with two
        // jumps, t = 0.25 is the full height above the straight line.
        const float within = t * static_cast<float>(std::max(1, jumps)), u = within - std::floor(within);
        return Mix(start, end, t) + Vec3(0, 4 * height * u * (1 - u), 0);
    };
    return tween;
}
Tween FollowPath(Entity& e, std::vector<Vec3> points, double s, PathKind kind) {
    const std::size_t least = kind == PathKind::Bezier ? 3 : 1;
    if (points.size() < least) throw std::invalid_argument("a path needs more points");
    // Must read the last point before the points are moved into the lambda below.
    Place tween = Local(e, points.back(), s);
    tween.Value().way = [points = std::move(points), kind](const Vec3& start, const Vec3&, float t) {
        // The start is known only once the tween has begun, so the full list is put together here.
        std::vector<Vec3> all{start};
        all.insert(all.end(), points.begin(), points.end());
        return kind == PathKind::Bezier     ? Bezier(all, t)
               : kind == PathKind::Straight ? Straight(all, t)
                                            : CatmullRom(all, t);
    };
    return tween;
}

}  // namespace engine
