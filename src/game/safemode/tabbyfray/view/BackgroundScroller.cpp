#include "game/safemode/tabbyfray/view/BackgroundScroller.h"

#include <cmath>
#include <numbers>

#include "engine/draw/SpriteRenderer.h"
#include "game/safemode/tabbyfray/view/BackgroundManager.h"

namespace game::tabbyfray {

void BackgroundScroller::OnFirstFrame() {
    home_ = Owner().LocalPosition();
    scale_ = Owner().LocalScale();
    BackgroundManager::Instance().AddBackgroundScroller(*this);
}
void BackgroundScroller::AllStop() {
    scrollSpeed = 0;
    enableYStretch = false;
}

void BackgroundScroller::OnFrame() {
    const auto* renderer = Owner().Get<engine::SpriteRenderer>();
    if (!renderer || !renderer->sprite) return;
    offset += engine::TheClock().delta * scrollSpeed / 10;
    if (enableYStretch) UpdateYStretchAnimation();
    else stretch_ = 1;
    const float tile = renderer->sprite->Size().x * scale_.x;
    Owner().SetLocalPosition(home_ - engine::Vec3((offset - std::floor(offset)) * tile, 0, 0));
    Owner().SetLocalScale(scale_ * engine::Vec3(1, stretch_, 1));
}
void BackgroundScroller::UpdateYStretchAnimation() {
    stretchTimer += engine::TheClock().delta;
    const float t = std::fmod(stretchTimer, 2 * stretchInterval);
    const float part = (stretchInterval - std::abs(t - stretchInterval)) / stretchInterval;
    stretch_ = 1 + stretchAmount * std::sin(std::numbers::pi_v<float> * part);
}

}  // namespace game::tabbyfray
