/*
 * Places boxes by pivot or corner, and tests whether a box's centre falls inside an area of the
 * screen. The corner functions share SetCorner, which works out where the pivot must go and passes
 * that to SetLocalPosition. Pivot and size are read at the time of the call, so changes to them
 * have to come first.
 */
#include "game/ui/helpers/RectTransformExtensions.h"

#include "engine/draw/Screen.h"
#include "engine/ui/Canvas.h"
#include "game/ui/TovHelpers.h"

namespace game::RectTransformExtensions {
namespace {

struct ScreenBounds : engine::Rect {
    ScreenBounds() : Rect{0, 0, engine::TheScreen().Size().x, engine::TheScreen().Size().y} {}
};
engine::PerRun<ScreenBounds> screenBounds;

// Corners run from 0 at the left and bottom to 1 at the right and top. With a size of (100, 40), a
// pivot of (0.5, 0.5) and the corner (0, 1), the pivot goes 50 to the right of the place and 20
// below it.
void SetCorner(engine::RectBox& box, engine::Vec2 corner, engine::Vec2 place) {
    SetLocalPosition(box, place + (box.Pivot() - corner) * box.Size());
}

}  // namespace

void SetDefaultScale(engine::RectBox& box) { box.Owner().SetLocalScale(engine::Vec3(1)); }
void SetPivotAndAnchors(engine::RectBox& box, engine::Vec2 point) {
    box.SetPivot(point);
    box.SetAnchors(point, point);
}

void SetLocalPosition(engine::RectBox& box, engine::Vec2 place) {
    TovHelpers::SetLocalPosition(box.Owner(), place.x, place.y);
}
void SetLeftBottomPosition(engine::RectBox& box, engine::Vec2 place) { SetCorner(box, {0, 0}, place); }
void SetLeftTopPosition(engine::RectBox& box, engine::Vec2 place) { SetCorner(box, {0, 1}, place); }
void SetRightBottomPosition(engine::RectBox& box, engine::Vec2 place) { SetCorner(box, {1, 0}, place); }
void SetRightTopPosition(engine::RectBox& box, engine::Vec2 place) { SetCorner(box, {1, 1}, place); }

bool IsVisible(const engine::RectBox& box, engine::Rect screenRect) {
    if (screenRect == engine::Rect()) screenRect = *screenBounds;
    const engine::Canvas* canvas = engine::Canvas::Of(box.Owner());
    // A box without a canvas has no place on the screen and counts as not visible.
    return canvas && screenRect.Contains(canvas->ToScreen(box.WorldCenter()));
}

}  // namespace game::RectTransformExtensions
