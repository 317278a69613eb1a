#pragma once
#include "engine/motion/Tween.h"
#include "engine/scene/Entity.h"

namespace engine {

inline float Mix(float a, float b, float t) { return a + (b - a) * t; }
inline double Mix(double a, double b, float t) { return a + (b - a) * t; }
inline int Mix(int a, int b, float t) { return a + static_cast<int>(std::lround(static_cast<float>(b - a) * t)); }
inline Vec2 Mix(Vec2 a, Vec2 b, float t) { return a + (b - a) * t; }
inline Vec3 Mix(Vec3 a, Vec3 b, float t) { return a + (b - a) * t; }
inline Vec4 Mix(Vec4 a, Vec4 b, float t) { return a + (b - a) * t; }
inline Color Mix(const Color& a, const Color& b, float t) {
    return {Mix(a.r, b.r, t), Mix(a.g, b.g, t), Mix(a.b, b.b, t), Mix(a.a, b.a, t)};
}

// Changes a value that is read and written through two functions.
template <class T>
class ValueTween : public TweenCore {
public:
    std::function<T()> get;
    std::function<void(const T&)> set;
    T start{}, end{};
    bool relative = false, fromGiven = false;
    // In place of the straight way between start and end: punches, shakes, jumps, paths.
    std::function<T(const T& start, const T& end, float t)> way;

protected:
    void Begin() override {
        if (!fromGiven) start = get();
        if (relative) end = Mix(T{}, end, 1) + start;
    }
    void Play(double, double to, int loop, bool) override {
        const float t = duration <= 0 ? 1 : static_cast<float>(to / duration);
        const float p = t <= 0 ? 0 : t >= 1 && !curve && ease != Ease::Flash ? 1 : Progress(t);
        T value = way ? way(start, end, p) : p == 1 ? end : Mix(start, end, p);
        if (loopKind == LoopKind::Incremental && loop)
            value = Mix(value, value + (end - start), static_cast<float>(loop));
        set(value);
    }
};
inline Color operator+(const Color& a, const Color& b) { return {a.r + b.r, a.g + b.g, a.b + b.b, a.a + b.a}; }
inline Color operator-(const Color& a, const Color& b) { return {a.r - b.r, a.g - b.g, a.b - b.b, a.a - b.a}; }

// A tween of any value of an object; it ends with the object.
template <class T>
class TweenOf : public Tween {
public:
    TweenOf(const Object& target, std::function<T()> get, std::function<void(const T&)> set, T end, double seconds) {
        auto core = std::make_shared<ValueTween<T>>();
        core->get = std::move(get);
        core->set = std::move(set);
        core->end = end;
        core->duration = seconds;
        static_cast<Tween&>(*this) = TheTweens().Add(core);
        SetTarget(target);
    }
    TweenOf& By() {  // the end is meant from where it starts
        Value().relative = true;
        return *this;
    }
    TweenOf& From(T start) {  // begins there, at once
        Value().start = start;
        Value().fromGiven = true;
        Value().set(start);
        return *this;
    }
    TweenOf& From() {  // the other way round: jumps to the end and comes back to where it is
        const T here = Value().get();
        const T there = std::exchange(Value().end, here);
        return From(Value().relative ? here + there : there);
    }
    ValueTween<T>& Value() { return static_cast<ValueTween<T>&>(*Core()); }
};

[[noreturn]] void ThrowNoMember(const Component& target, std::string_view name);
// A described number, vector or colour of a component, by name. Throws when it has none of that type.
//     TweenMember(progress, "fillAmount", 1.0f, 0.3);
template <class T>
TweenOf<T> TweenMember(Component& target, std::string_view name, T end, double seconds) {
    const Member* member = target.GetType().Field(name);
    if (!member || &member->type() != &TypeFor<T>::Get()) ThrowNoMember(target, name);
    void* self = dynamic_cast<void*>(&target);
    return {target,
            [=] {
                T value{};
                member->Read(self, [&](const void* v) { value = *static_cast<const T*>(v); });
                return value;
            },
            [=](const T& value) { member->Change(self, [&](void* v) { *static_cast<T*>(v) = value; }); }, end, seconds};
}

// --- objects. "Local" means within the parent.
TweenOf<Vec3> MoveTo(Entity& e, Vec3 position, double seconds);
TweenOf<Vec3> MoveLocalTo(Entity& e, Vec3 position, double seconds);
TweenOf<float> MoveLocalXTo(Entity& e, float x, double seconds);
TweenOf<float> MoveLocalYTo(Entity& e, float y, double seconds);
TweenOf<Vec3> ScaleTo(Entity& e, Vec3 scale, double seconds);
TweenOf<Vec3> ScaleTo(Entity& e, float scale, double seconds);
TweenOf<Vec3> TurnTo(Entity& e, Vec3 degrees, double seconds);  // the short way
TweenOf<Vec3> TurnBy(Entity& e, Vec3 degrees, double seconds);  // full turns, too
// Swings out by `punch` and back; elasticity 0 never swings beyond the start.
Tween PunchPosition(Entity& e, Vec3 punch, double seconds, int vibrato = 10, float elasticity = 1);
Tween PunchScale(Entity& e, Vec3 punch, double seconds, int vibrato = 10, float elasticity = 1);
Tween PunchRotation(Entity& e, Vec3 degrees, double seconds, int vibrato = 10, float elasticity = 1);
Tween ShakePosition(Entity& e, double seconds, Vec3 strength, int vibrato = 10, float randomness = 90);
Tween ShakeRotation(Entity& e, double seconds, Vec3 degrees, int vibrato = 10, float randomness = 90);
Tween JumpTo(Entity& e, Vec3 position, float height, int jumps, double seconds);

enum class PathKind : std::uint8_t { Straight, CatmullRom, Bezier };  // Bezier: point, then handle in, handle out ...
Tween FollowPath(Entity& e, std::vector<Vec3> points, double seconds, PathKind kind = PathKind::CatmullRom);

}  // namespace engine
