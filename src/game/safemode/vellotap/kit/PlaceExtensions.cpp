/*
 * Does the arithmetic behind the helpers of the header: angles, anchors, corners on the screen,
 * border points and cleared pixels. Turn brings angles into one range, and both readers of
 * rotation build on it. Anchors and pivots share PointOf, which relies on the order of their
 * enums. The two corner counts share CountOnScreen and differ just in how a corner becomes a point
 * on the screen.
 */
#include "game/safemode/vellotap/kit/PlaceExtensions.h"

#include "engine/draw/Screen.h"
#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"

namespace game::vellotap {

using engine::Vec2;
using engine::Vec3;

// ---------------------------------------------------------------- turns
static float Turn(float degrees) {
    // fmod keeps the sign of the angle, so -90 stays -90 and needs a full turn added to become
    // 270; 450 becomes 90.
    const float rest = std::fmod(degrees, 360.0f);
    return rest < 0 ? rest + 360 : rest;
}

Vec3 TransformExtensions::GetRotation(const Object& t) {
    const Vec3 euler = engine::ToEuler(t.Rotation());
    return {Turn(euler.x), Turn(euler.y), Turn(euler.z)};
}
void TransformExtensions::SetRotation(Object& t, Vec3 euler, bool isLocal) {
    isLocal ? t.SetLocalAngles(euler) : t.SetRotation(engine::FromEuler(euler));
}
float TransformExtensions::GetRotation2D(const Object& t, bool isLocal) {
    const float angle = Turn(isLocal ? t.LocalAngles().z : GetRotation(t).z);
    // The upper half of the circle turns negative: 270 becomes -90, and 180 becomes -180.
    return angle >= 180 ? angle - 360 : angle;
}

engine::Entity& TransformExtensions::Clear(Object& t) {
    for (Object* child : t.Children()) engine::Destroy(*child);
    return t;
}

// ---------------------------------------------------------------- boxes
// The nine places come row by row from the top left.
static Vec2 PointOf(int preset) { return {static_cast<float>(preset % 3) / 2, 1 - static_cast<float>(preset / 3) / 2}; }

void RectTransformExtensions::SetAnchor(engine::RectBox& rt, AnchorPresets preset, int offsetX, int offsetY) {
    using enum AnchorPresets;
    switch (preset) {
        case BottomStretch: break;
        case VertStretchLeft: rt.SetAnchors({0, 0}, {0, 1}); break;
        case VertStretchRight: rt.SetAnchors({1, 0}, {1, 1}); break;
        case VertStretchCenter: rt.SetAnchors({0.5f, 0}, {0.5f, 1}); break;
        case HorStretchTop: rt.SetAnchors({0, 1}, {1, 1}); break;
        case HorStretchMiddle: rt.SetAnchors({0, 0.5f}, {1, 0.5f}); break;
        case HorStretchBottom: rt.SetAnchors({0, 0}, {1, 0}); break;
        case StretchAll: rt.SetAnchors({0, 0}, {1, 1}); break;
        // The nine points share this branch, since their numbers are their places in the grid.
        default:
            if (preset < BottomStretch) {
                // MiddleRight is 5, which is column 2 of row 1 and gives (1, 0.5). Both anchors
                // get the same point, so the box does not stretch.
                const Vec2 point = PointOf(static_cast<int>(preset));
                rt.SetAnchors(point, point);
            }
    }
    // The offset is set for every preset, also when the anchors were left alone.
    rt.SetAnchoredPosition({static_cast<float>(offsetX), static_cast<float>(offsetY)});
}
void RectTransformExtensions::SetPivot(engine::RectBox& rt, PivotPresets preset) {
    // BottomCenter is 7 and gives (0.5, 0). A value past BottomRight leaves the pivot as it was.
    if (preset <= PivotPresets::BottomRight) rt.SetPivot(PointOf(static_cast<int>(preset)));
}

template <class F>
static int CountOnScreen(const engine::RectBox& box, F toScreen) {
    // The screen spans from (0, 0) to its size here, so toScreen has to answer in the same units.
    const Vec2 size = engine::TheScreen().Size();
    return static_cast<int>(std::ranges::count_if(box.WorldCorners(), [&](Vec3 corner) {
        return engine::Rect{0, 0, size.x, size.y}.Contains(toScreen(corner));
    }));
}
int RendererExtensions::CountCornersVisibleFrom(const Box& rectTransform, const engine::Camera& camera) {
    return CountOnScreen(rectTransform, [&](Vec3 corner) { return Vec2(camera.WorldToScreen(corner)); });
}
int RendererExtensions::CountCornersVisibleOnScreen(const Box& rectTransform) {
    const engine::Canvas* canvas = engine::Canvas::Of(rectTransform.Owner());
    // A box that is on no canvas has no corner on the screen.
    return canvas ? CountOnScreen(rectTransform, [&](Vec3 corner) { return canvas->ToScreen(corner); }) : 0;
}

Vec2 CanvasUtils::GetPointOnRectBorder(const engine::Rect& rect, Vec2 dir) {
    const float length = glm::length(dir);
    // A direction this short has no usable heading; the answer is the middle itself, and nothing
    // is divided by almost zero.
    if (length <= 1e-5f) return {0, 0};
    dir /= length;
    const auto reach = [](float half, float part) {
        // A direction along one axis does not meet the sides parallel to it, so the largest float
        // lets the other axis win.
        return part == 0 ? std::numeric_limits<float>::max() : half / std::abs(part);
    };
    // The nearer pair of sides decides. In a rectangle 4 wide and 2 high, the direction (1, 1)
    // meets the upright sides after 2.83 and the level ones after 1.41, which gives (1, 1).
    return dir * std::min(reach(rect.width / 2, dir.x), reach(rect.height / 2, dir.y));
}

// ---------------------------------------------------------------- pictures
engine::Texture& TextureExtensions::RemoveColor(const engine::Texture& texture, const engine::Color& color) {
    engine::Pixels pixels = texture.Read();
    // Colours are compared as bytes, so each part is limited to 0 to 1 and rounded: 0.5 becomes
    // 128.
    const auto byte = [](float part) {
        return static_cast<std::uint8_t>(std::lround(std::clamp(part, 0.0f, 1.0f) * 255));
    };
    const std::array<std::uint8_t, 4> gone{byte(color.r), byte(color.g), byte(color.b), byte(color.a)};
    for (std::size_t at = 0; at < pixels.rgba.size(); at += 4) {
        // All four bytes must match, alpha included; a close shade, or the same colour at another
        // opacity, stays.
        if (std::equal(gone.begin(), gone.end(), pixels.rgba.begin() + static_cast<std::ptrdiff_t>(at)))
            std::fill_n(pixels.rgba.begin() + static_cast<std::ptrdiff_t>(at), 4, std::uint8_t(0));
    }
    return engine::Texture::Make(std::move(pixels), texture.name);
}

}  // namespace game::vellotap
