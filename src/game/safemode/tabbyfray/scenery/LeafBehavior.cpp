#include "game/safemode/tabbyfray/scenery/LeafBehavior.h"

#include "engine/base/math/Random.h"
#include "engine/draw/SpriteRenderer.h"

namespace game::tabbyfray {

using engine::Vec3;

void LeafBehavior::OnEnabled() {
    if (const auto* picture = Owner().Get<engine::SpriteRenderer>()) _originalColor = picture->color;
    _swayDirection = engine::TheRandom().Float() > 0.5f ? 1 : -1;
    CalculateFadeRange();
}
void LeafBehavior::CalculateFadeRange() {
    _leafInitialY = Owner().Position().y;
    _fadeEndY = _leafInitialY - totalFallDistance;
    _fadeStartY = _fadeEndY + totalFallDistance * fadeRatio;
}

void LeafBehavior::OnFixedStep() {
    const float step = engine::TheClock().fixedStep;
    if ((_swayTimer += step) >= swayInterval) {
        _swayTimer = 0;
        _swayDirection = -_swayDirection;
    }
    Owner().SetPosition(Owner().Position() + Vec3(swayDistance / swayInterval * _swayDirection, -fallSpeed, 0) * step);
    Owner().SetLocalAngles(Owner().LocalAngles() + Vec3(0, 0, rotationSpeed * _swayDirection * step));
    if (enableFadeDisappear) return Fade();
    const engine::Vec2 here(Owner().Position());
    if (!engine::TheSpace().Along(here, {0, -1}, groundCheckDistance, groundLayer).empty()) engine::Destroy(Owner());
}
void LeafBehavior::Fade() {
    const float y = Owner().Position().y, room = _fadeStartY - _fadeEndY;
    const float alpha = room > 0 ? std::clamp((y - _fadeEndY) / room, 0.0f, 1.0f) : 1;
    if (auto* picture = Owner().Get<engine::SpriteRenderer>()) {
        picture->color = _originalColor;
        picture->color.a = alpha;
    }
    if (y <= _fadeEndY || alpha <= 0.01f) engine::Destroy(Owner());
}

}  // namespace game::tabbyfray
