#include "game/session/bars/SpriteNumberItem.h"

#include "engine/motion/PictureTweens.h"

namespace game {

void SpriteNumberItem::SetNumber(int num) {
    render->sprite = numbers.at(static_cast<std::size_t>(num));
    isInvisible = false;
}

void SpriteNumberItem::SetInvisible() {
    if (std::exchange(isInvisible, true) || !render) return;
    render->sprite = numbers.size() > kBlank ? numbers[kBlank] : nullptr;
}

void SpriteNumberItem::FadeOutRenderer(float time) {
    if (render && render->sprite) engine::FadeTo(*render, 0, time);
}

}  // namespace game
