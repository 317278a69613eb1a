/*
 * A hit raises the light to full alpha and lets it settle at half, 0.6 seconds in all. A new
 * background also changes its picture.
 */
#include "game/themes/variants/ThemeStage.h"

#include "engine/motion/PictureTweens.h"
#include "engine/motion/Sequence.h"

namespace game {

void ThemeStage::ChangeBgMainSprite(int idx) {
    ReactingTheme::ChangeBgMainSprite(idx);
    ShowOfMood(stageLight, modeChangeStageLights, idx);
}

void ThemeStage::OnTileHitStart(TileBase&, engine::Vec3) {
    if (!stageLight) return;
    // Otherwise quick taps would leave several sequences driving one alpha.
    blink_.Kill();
    blink_ =
        engine::Sequence().Append(engine::FadeTo(*stageLight, 1, 0.3)).Append(engine::FadeTo(*stageLight, 0.5f, 0.3));
}

}  // namespace game
