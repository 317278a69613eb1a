/*
 * Sets the alpha of a tap button's line through the renderer's own values, with the edge colour
 * read from the material each time, and puts its scale back to 1 when disabled.
 */
#include "game/safemode/quillarc/play/PerfectLineController.h"

#include "engine/draw/SpriteRenderer.h"
#include "engine/draw/material/Material.h"
#include "engine/scene/Entity.h"

namespace game::quillarc {

void PerfectLineController::UpdateAlpha(float alpha) {
    if (!perfectLine) return;
    const engine::Color edge = perfectLine->material ? perfectLine->material->GetColor("_EdgeColor") : engine::Color();
    perfectLine->values.Set("_EdgeColor", edge.WithAlpha(alpha));
}
void PerfectLineController::OnDisabled() {
    if (perfectLine) perfectLine->Owner().SetLocalScale(engine::Vec3(1));
}

}  // namespace game::quillarc
