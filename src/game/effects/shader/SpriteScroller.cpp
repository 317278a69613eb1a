/*
 * Moves a sprite's picture by shifting the offset in its own material each frame, scaled by the
 * frame's time so that the speed doesn't depend on the frame rate.
 */
#include "game/effects/shader/SpriteScroller.h"

#include "engine/base/Log.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/draw/material/Material.h"
#include "engine/time/Clock.h"

namespace game {

void SpriteScroller::OnFirstFrame() {
    if (!spriteRenderer) spriteRenderer = Owner().Get<engine::SpriteRenderer>();
    if (!spriteRenderer) engine::LogWarning("SpriteScroller: the sprite renderer is not assigned.");
    else if (spriteRenderer->sprite) spriteRenderer->sprite->GetTexture()->SetRepeats(true);
}

void SpriteScroller::OnFrame() {
    if (!spriteRenderer) return;
    engine::Vec2& offset = spriteRenderer->OwnMaterial().pictureOffset;
    // The fraction wraps the offset: 0.95 + 0.1 goes on at 0.05.
    offset = glm::fract(offset + engine::Vec2(scrollSpeedX, scrollSpeedY) * engine::TheClock().delta);
}

}  // namespace game
