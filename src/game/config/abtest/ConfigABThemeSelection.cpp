#include "game/config/abtest/ConfigABThemeSelection.h"

#include "engine/host/Device.h"
#include "game/config/abtest/AbtestController.h"

namespace game {

// Themes come over the air.
static bool IsIn(const char* test) {
    return engine::TheDevice().network != engine::Network::None && AbtestController::Instance().GetOptionAb(test) >= 0;
}

bool ConfigABThemeSelection::RunSelectionTheme() { return IsIn("AB_THEME_SELECTION"); }
bool ConfigABThemeSelection::RunSelectionThemeV2() { return IsIn("AB_THEME_SELECTION_V2"); }
bool ConfigABThemeSelection::RunSelectionThemeTiles() { return IsIn("AB_THEME_TILES_SELECTION"); }

}  // namespace game
