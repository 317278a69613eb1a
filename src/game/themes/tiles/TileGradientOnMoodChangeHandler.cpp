/*
 * Recolours sprite gradients for a mood, once on creation and again whenever the base handler
 * calls Apply.
 */
#include "game/themes/tiles/TileGradientOnMoodChangeHandler.h"

#include "game/player/GlobalService.h"
#include "game/tiles/SpriteGradient.h"

namespace game {

void TileGradientOnMoodChangeHandler::OnCreated() {
    TileMoodHandler::OnCreated();
    // Applied at once, so the first colours do not wait for the base's delayed catch-up.
    Apply(GlobalService::Instance().bgIdxMoodChange);
}

void TileGradientOnMoodChangeHandler::Apply(int mood) const {
    for (const auto& [gradient, colors] : _gradientMoodMappings) {
        if (!gradient || !colors.contains(mood)) continue;
        gradient->SetColorAndApply(colors.at(mood).top, colors.at(mood).bottom);
    }
}

}  // namespace game
