/*
 * Notes the tap in the preferences, then opens the fan page from the remote configuration. The
 * flag records a tap, not a like.
 */
#include "game/legacy/menus/profile/LogInControllFacebook.h"

#include "engine/files/Preferences.h"
#include "game/config/ConfigManager.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "platform/browser/Browser.h"

namespace game {

void LogInControllFacebook::ButtonTap() const {
    engine::ThePreferences().SetInt("DidClickedLikeFanpageButton", 1);
    platform::OpenUrl(ConfigManager::Instance().GameConfigsFrb().FAN_PAGE_URL);
}

}  // namespace game
