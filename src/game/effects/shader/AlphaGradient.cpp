/*
 * Swaps the sprite's material for one of its own and writes the fade into it. SetupMaterial has to
 * run first: until then the setters find no material and do nothing.
 */
#include "game/effects/shader/AlphaGradient.h"

#include "engine/draw/SpriteRenderer.h"
#include "engine/draw/material/Material.h"
#include "engine/scene/World.h"

namespace game {

void AlphaGradient::SetupMaterial() {
    if (!spriteRenderer) spriteRenderer = Owner().Get<engine::SpriteRenderer>();
    if (material_ || !spriteRenderer) return;
    // A second call returns above, so one material is made and OnDestroyed has just that one to
    // free.
    spriteRenderer->material = material_ = &engine::Material::Make("Custom/AlphaGradient");
    SetAlpha(0.2f);
}

void AlphaGradient::SetAlpha(float alpha) {
    if (material_) material_->Set("_Alpha", alpha);
}

void AlphaGradient::SetPercentage(float part) {
    if (material_) material_->Set("_Percentage", part);
}

void AlphaGradient::OnDestroyed() {
    if (material_) material_->Destroy();
}

}  // namespace game
