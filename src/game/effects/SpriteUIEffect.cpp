/*
 * Keeps two gradient colours and hands them to the sprite on the same object; without a sprite
 * they are only stored.
 */
#include "game/effects/SpriteUIEffect.h"

#include "engine/draw/SpriteRenderer.h"

namespace game {

void SpriteUIEffect::SetGradation(engine::Color left, engine::Color right) {
    gradationColor1 = left;
    gradationColor2 = right;
    auto* sprite = Owner().Get<engine::SpriteRenderer>();
    if (!sprite) return;
    sprite->values.Set("_GradationColor1", left);
    sprite->values.Set("_GradationColor2", right);
}

}  // namespace game
