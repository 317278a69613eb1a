/*
 * Gives short names to common steps in placing objects and boxes, many of them plain forwards to
 * the engine. Setters of a single coordinate read the whole vector, replace one part through With
 * and write it back, so the other parts keep their values. The preset enums are more than names,
 * since SetAnchor and SetPivot compute points from their numbers. The checks for visibility all
 * rest on the two corner counts.
 */
#pragma once
#include "engine/draw/Camera.h"
#include "engine/ui/RectBox.h"

namespace game::vellotap {

// Places, sizes and turns of objects, one coordinate at a time. Angles are degrees. Unused in the game.
struct TransformExtensions {
    using Object = engine::Entity;
    using Vec3 = engine::Vec3;
    static Vec3 GetPosition(const Object& t) { return t.Position(); }
    static float GetPosX(const Object& t) { return t.Position().x; }
    static float GetPosY(const Object& t) { return t.Position().y; }
    static float GetLocalPosY(const Object& t) { return t.LocalPosition().y; }
    // With isLocal the position counts from the parent, otherwise from the world.
    static void SetPosition(Object& t, Vec3 position, bool isLocal = false) {
        isLocal ? t.SetLocalPosition(position) : t.SetPosition(position);
    }
    // Three separate numbers mean a world position; a local one needs the form with a Vec3.
    static void SetPosition(Object& t, float x, float y, float z) { t.SetPosition({x, y, z}); }
    static void SetX(Object& t, float x) { t.SetPosition(With(t.Position(), 0, x)); }
    static void SetY(Object& t, float y) { t.SetPosition(With(t.Position(), 1, y)); }
    static void SetLocalPosition(Object& t, Vec3 position) { t.SetLocalPosition(position); }
    static void SetLocalX(Object& t, float x) { t.SetLocalPosition(With(t.LocalPosition(), 0, x)); }
    static void SetLocalY(Object& t, float y) { t.SetLocalPosition(With(t.LocalPosition(), 1, y)); }
    static void SetLocalZ(Object& t, float z) { t.SetLocalPosition(With(t.LocalPosition(), 2, z)); }

    static Vec3 GetScale(const Object& t) { return t.LocalScale(); }
    static float GetScaleX(const Object& t) { return t.LocalScale().x; }
    static float GetScaleY(const Object& t) { return t.LocalScale().y; }
    // One number goes to all three axes, z included.
    static void SetScale(Object& t, float s) { t.SetLocalScale(Vec3(s)); }
    static void SetScale(Object& t, Vec3 scale) { t.SetLocalScale(scale); }
    // Depth is set to 1 here, not kept: an object scaled (2, 2, 3) ends up with z = 1. SetScaleX
    // and SetScaleY leave it alone.
    static void SetScale(Object& t, float x, float y) { t.SetLocalScale({x, y, 1}); }
    static void SetScaleX(Object& t, float x) { t.SetLocalScale(With(t.LocalScale(), 0, x)); }
    static void SetScaleY(Object& t, float y) { t.SetLocalScale(With(t.LocalScale(), 1, y)); }

    static Vec3 GetRotation(const Object& t);  // each from 0 to 360
    static void SetRotation(Object& t, Vec3 euler, bool isLocal = false);
    static float GetRotation2D(const Object& t, bool isLocal = false);  // from -180 to 180
    // The turns about x and y become 0; they are not kept.
    static void SetRotation2D(Object& t, float angle, bool isLocal = false) { SetRotation(t, {0, 0, angle}, isLocal); }

    // Returns the object it was given, so that calls can be chained.
    static Object& Clear(Object& t);  // destroys all children

private:
    // Works on its own copy, so the caller's vector does not change. The axis must be 0, 1 or 2:
    // With((1, 2, 3), 1, 9) gives (1, 9, 3).
    static Vec3 With(Vec3 value, int axis, float coordinate) {
        value[axis] = coordinate;
        return value;
    }
};

// The first nine must stay in this order, row by row from the top left, because SetAnchor divides
// their number by 3 to find row and column. The stretching ones are matched by name.
enum class AnchorPresets : std::uint8_t {
    TopLeft,
    TopCenter,
    TopRight,
    MiddleLeft,
    MiddleCenter,
    MiddleRight,
    BottomLeft,
    BottonCenter,
    BottomRight,
    // Marks the end of the nine points: SetAnchor takes any lower number as a place in the grid. A
    // new preset belongs after it and needs its own case in the switch, or its anchors would not
    // be set.
    BottomStretch,
    VertStretchLeft,
    VertStretchRight,
    VertStretchCenter,
    HorStretchTop,
    HorStretchMiddle,
    HorStretchBottom,
    StretchAll
};
// The numbers match those of the first nine AnchorPresets and become points in the same way.
// BottomRight must stay the last, as SetPivot ignores whatever is greater.
enum class PivotPresets : std::uint8_t {
    TopLeft,
    TopCenter,
    TopRight,
    MiddleLeft,
    MiddleCenter,
    MiddleRight,
    BottomLeft,
    BottomCenter,
    BottomRight
};
struct RectTransformExtensions {
    // BottomStretch leaves the anchors as they are.
    static void SetAnchor(engine::RectBox& rt, AnchorPresets preset, int offsetX = 0, int offsetY = 0);
    static void SetPivot(engine::RectBox& rt, PivotPresets preset);
};

// How much of a box is on the screen, by its corners.
struct RendererExtensions {
    using Box = engine::RectBox;
    // Goes up to 4, the number that the checks for full visibility compare with.
    static int CountCornersVisibleFrom(const Box& rectTransform, const engine::Camera& camera);
    static int CountCornersVisibleOnScreen(const Box& rectTransform);  // of a box on a canvas
    static bool IsFullyVisibleFrom(const Box& box, const engine::Camera& camera) {
        return CountCornersVisibleFrom(box, camera) == 4;
    }
    // One corner is enough, so this holds for a fully visible box too.
    static bool IsVisibleFrom(const Box& box, const engine::Camera& camera) {
        return CountCornersVisibleFrom(box, camera) > 0;
    }
    static bool IsFullyVisibleOnScreen(const Box& box) { return CountCornersVisibleOnScreen(box) == 4; }
    // Also false for a box without a canvas, since its count is 0.
    static bool IsVisibleOnScreen(const Box& box) { return CountCornersVisibleOnScreen(box) > 0; }
};

// The position of the rectangle plays no part in the result; add its centre to get a point in the
// space of the rectangle.
struct CanvasUtils {
    // Where a ray from its middle leaves the rectangle, seen from there.
    static engine::Vec2 GetPointOnRectBorder(const engine::Rect& rect, engine::Vec2 dir);
};

// Each call makes a new texture, so a caller that needs the result often should keep it.
struct TextureExtensions {
    // A copy in which this colour is clear.
    static engine::Texture& RemoveColor(const engine::Texture& texture, const engine::Color& color);
};

}  // namespace game::vellotap
