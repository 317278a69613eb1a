#pragma once
#include "engine/ui/RectBox.h"

// Placing boxes by their corners, and whether they are seen. Sizes are the box's own affair: Size, Width, Height, and
// SetSize, SetWidth, SetHeight, which keep its pivot in place whatever its anchors are. Unused in the game.
namespace game::RectTransformExtensions {

void SetDefaultScale(engine::RectBox& box);
void SetPivotAndAnchors(engine::RectBox& box, engine::Vec2 point);

// Its pivot, or one of its corners, lands on a place in its parent; its depth stays.
void SetLocalPosition(engine::RectBox& box, engine::Vec2 place);
void SetLeftBottomPosition(engine::RectBox& box, engine::Vec2 place);
void SetLeftTopPosition(engine::RectBox& box, engine::Vec2 place);
void SetRightBottomPosition(engine::RectBox& box, engine::Vec2 place);
void SetRightTopPosition(engine::RectBox& box, engine::Vec2 place);

// Whether its middle lies in a part of the screen, given in pixels. None: all of the screen, as it was at the first
// call.
bool IsVisible(const engine::RectBox& box, engine::Rect screenRect = {});

}  // namespace game::RectTransformExtensions
