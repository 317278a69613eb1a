/*
 * Shows one number as a sprite, and can blank it or fade it out.
 */
#include "game/tiles/bars/SpriteNumberItem.h"

#include "engine/draw/SpriteRenderer.h"
#include "engine/motion/TweenValue.h"

namespace game {

void SpriteNumberItem::SetNumber(int num) {
    // A num outside the list makes at throw; a negative one does too, as the cast turns it into a
    // huge index.
    render->sprite = numbers.at(static_cast<std::size_t>(num));
    isInvisible = false;
}

void SpriteNumberItem::SetInvisible() {
    // Repeated calls do nothing until SetNumber clears the flag.
    if (std::exchange(isInvisible, true) || !render) return;
    render->sprite = numbers.size() > kBlank ? numbers[kBlank] : nullptr;
}

void SpriteNumberItem::FadeOutRenderer(float time) {
    if (!render || !render->sprite) return;
    // The tween's functions hold this copy and so do not refer to the item itself.
    const auto digit = render;
    engine::TweenOf<float>(
        *digit, [digit] { return digit->color.a; }, [digit](const float& alpha) { digit->color.a = alpha; }, 0, time);
}

}  // namespace game
