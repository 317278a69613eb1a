#pragma once
#include "engine/files/Preferences.h"
#include "game/config/abtest/ABTestManager.h"

namespace game {

// The look of the older menus: an experiment that is over, but developers can still choose ("themes 4").
inline ABSceneThemesAug2 OlderLayout() {
    return static_cast<ABSceneThemesAug2>(engine::ThePreferences().Int(ABTestManager::AB_TEST_THEMES, 0));
}

}  // namespace game
