/*
 * Moves a scroll view along one axis each frame until it reaches the end.
 */
#include "game/home/widgets/layout/AutoScroll.h"

#include "engine/ui/widgets/ScrollView.h"

namespace game {
namespace {

constexpr float kWheelStep = 100;  // pixels

}  // namespace

void AutoScroll::OnFrame() {
    const engine::Vec2 along = scrollView->vertical ? engine::Vec2(0, 1) : engine::Vec2(1, 0);
    // The default speed gives 0.05 * 100 = 5 pixels a frame.
    scrollView->ScrollTo(
        glm::clamp(scrollView->Scroll() + along * scrollSpeed * kWheelStep, engine::Vec2(0), scrollView->Room()));
}

}  // namespace game
