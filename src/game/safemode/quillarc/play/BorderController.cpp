/*
 * Sets the radius and edge colour of one ring through the renderer's own values; ResetBorder has
 * to run first, since it reads the material's colour that UpdateBorder then combines with each new
 * alpha.
 */
#include "game/safemode/quillarc/play/BorderController.h"

#include "engine/base/Log.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/draw/material/Material.h"

namespace game::quillarc {

void BorderController::OnCreated() {
    if (!border) engine::LogError("[BorderController] Missing SpriteRenderer reference!");
}
void BorderController::ResetBorder(float startRadius, float startAlpha) {
    if (border && border->material) _edge = border->material->GetColor("_EdgeColor");
    UpdateBorder(startRadius, startAlpha);
}
void BorderController::UpdateBorder(float radius, float alpha) {
    if (!border) return;
    border->values.Set("_Radius", radius);
    border->values.Set("_EdgeColor", _edge.WithAlpha(alpha));
}

}  // namespace game::quillarc
