#include "game/ui/parts/SafeAreaBox.h"

#include "engine/draw/Screen.h"
#include "engine/ui/Canvas.h"

namespace game {

void SafeAreaBox::Fit() const {
    const engine::Screen& screen = engine::TheScreen();
    const float pixels = engine::Canvas::PixelsOf(Owner());
    const engine::Vec2 low = engine::Vec2(screen.safeArea.x, screen.safeArea.y) / pixels;
    const engine::Vec2 high = (screen.Size() - engine::Vec2(screen.safeArea.Right(), screen.safeArea.Top())) / pixels;
    const engine::Vec2 min(std::max(0.0f, low.x - freeSides), std::max(raised, bottom ? low.y - freeBottom : 0));
    const engine::Vec2 max(-std::max(0.0f, high.x - freeSides), top ? -std::max(0.0f, high.y - freeTop) : 0);
    engine::RectBox& box = engine::RectBox::Need(Owner());
    if (box.OffsetMin() != min || box.OffsetMax() != max) box.SetOffsets(min, max);
}

}  // namespace game
