/*
 * Tweens the object between its recorded scale and the pressed one; each new tween kills the last,
 * so two never pull at the same scale.
 */
#include "game/ui/widgets/buttons/SpriteButton.h"

#include "engine/motion/TweenValue.h"

namespace game {

void SpriteButton::Init() {
    if (!objBtnScale) objBtnScale = Owner();
    originScale = objBtnScale->LocalScale();
}

void SpriteButton::ScaleTo(engine::Vec3 scale) {
    scale_.Kill();
    if (objBtnScale) scale_ = engine::ScaleTo(*objBtnScale, scale, duration);
}

void SpriteButton::OnPointerClick(const engine::PointerEvent&) {
    ScaleTo(originScale);
    OnButtonClicked();
}

}  // namespace game
