/*
 * Switches a piece's sprites together, passing over empty references, and triggers the animator
 * only when they come on.
 */
#include "game/effects/moods/FeverEffectComponentBase.h"

#include "engine/draw/SpriteRenderer.h"
#include "engine/motion/animators/Animator.h"

namespace game {

void FeverEffectComponentBase::ShowSprites(bool on) const {
    for (const auto& sprite : _spriteRenderers) {
        if (sprite) sprite->SetEnabled(on);
    }
    if (on && _animator) _animator->SetTrigger("Play");
}

}  // namespace game
