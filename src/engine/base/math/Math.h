#pragma once
#define GLM_FORCE_XYZW_ONLY
#include <glm/gtc/quaternion.hpp>
#include <glm/mat4x4.hpp>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <glm/vec4.hpp>

#include "engine/base/types/Type.h"

namespace engine {

using Vec2 = glm::vec2;
using Vec3 = glm::vec3;
using Vec4 = glm::vec4;
using Quat = glm::quat;
using Mat4 = glm::mat4;

// Straight alpha. In data "#RRGGBB", "#RRGGBBAA", [r, g, b, a] or a name that the interface's style gives one.
struct Color {
    float r = 1, g = 1, b = 1, a = 1;
    static Color FromHex(std::string_view hex);  // throws for what is not a colour
    static Color FromText(std::string_view text);
    static std::optional<Color> Named(std::string_view name);
    using ByName = std::optional<Color> (*)(std::string_view name);
    static bool KnowNames(ByName find);  // said once, as the program starts
    std::string ToHex() const;
    Color WithAlpha(float alpha) const { return {r, g, b, alpha}; }
    friend bool operator==(const Color&, const Color&) = default;
    friend Color operator*(const Color& x, const Color& y) { return {x.r * y.r, x.g * y.g, x.b * y.b, x.a * y.a}; }
    DESCRIBED(Color, r, g, b, a)
};

// A rectangle by its lower left corner and size.
struct Rect {
    float x = 0, y = 0, width = 0, height = 0;
    float Right() const { return x + width; }
    float Top() const { return y + height; }
    Vec2 Center() const { return {x + width / 2, y + height / 2}; }
    bool Contains(Vec2 p) const { return p.x >= x && p.x < x + width && p.y >= y && p.y < y + height; }
    friend bool operator==(const Rect&, const Rect&) = default;
    DESCRIBED(Rect, x, y, width, height)
};

// An axis-aligned box in the world.
struct Bounds {
    Vec3 center{0}, extents{0};
    Vec3 Min() const { return center - extents; }
    Vec3 Max() const { return center + extents; }
    Vec3 Size() const { return extents * 2.0f; }
};

// Degrees; turns about z, then x, then y.
Quat FromEuler(Vec3 degrees);
Vec3 ToEuler(Quat rotation);

template <>
struct TypeFor<Vec2> {
    static const Type& Get();
};
template <>
struct TypeFor<Vec3> {
    static const Type& Get();
};
template <>
struct TypeFor<Vec4> {
    static const Type& Get();
};

}  // namespace engine
