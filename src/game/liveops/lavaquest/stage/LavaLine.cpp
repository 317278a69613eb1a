/*
 * Gives a sprite the lava material and its values while part is above 0, and takes both away
 * otherwise.
 */
#include "game/liveops/lavaquest/stage/LavaLine.h"

#include "engine/draw/material/Material.h"
#include "engine/scene/Assets.h"

namespace game {

void LavaLine::Submerge(engine::SpriteRenderer& picture, float part) const {
    // Cleared before the early return, so that no old values stay on a picture without the
    // material.
    picture.values.Clear();
    picture.material = part > 0 ? engine::TheAssets().Load<engine::Material>("shaders/LavaLine") : nullptr;
    if (!picture.material) return;
    picture.values.Set("_Submerge", part);
    picture.values.Set("_EdgeSoftness", edgeSoftness);
    picture.values.Set("_CurvePower", curvePower);
}

}  // namespace game
