#include "game/session/losing/popup/SpriteFill.h"

#include "engine/draw/SpriteRenderer.h"

namespace game {

void SpriteFill::OnCreated() {
    if (!spriteRenderer) spriteRenderer = Owner().Get<engine::SpriteRenderer>();
}

void SpriteFill::SetFill(float value) {
    if (!spriteRenderer || !spriteRenderer->material) return;
    fill = value;
    spriteRenderer->values.Set("_Fill", value);
}

}  // namespace game
