#include "game/liveops/lavaquest/popups/AnimatedElement.h"

#include "engine/ui/UiTweens.h"

namespace game {

engine::Entity* AnimatedElement::Transform() const {
    return CanvasGroup ? &CanvasGroup->Owner() : Image ? &Image->Owner() : nullptr;
}

void AnimatedElement::SetAlpha(float alpha) const {
    if (CanvasGroup) CanvasGroup->alpha = alpha;
    else if (Image) Image->color.a = alpha;
}

engine::Tween AnimatedElement::DOFadeAnim(float endValue, double duration) const {
    if (CanvasGroup) return engine::FadeTo(*CanvasGroup, endValue, duration);
    return Image ? engine::FadeTo(*Image, endValue, duration) : engine::Tween();
}

void AnimatedElement::SetActive(bool active) const {
    if (engine::Entity* object = Transform()) object->SetActive(active);
}

}  // namespace game
