/*
 * Keeps settings as preferences keyed by the enum's text; the NaN default tells a missing entry,
 * read as 1, from a stored 0, and a write is saved immediately.
 */
#include "game/safemode/kit/menu/SafeModeSettingManager.h"

#include "engine/files/Preferences.h"

namespace game::safemode {

float SafeModeSettingManager::GetSetting(SettingName name) {
    const float stored =
        engine::ThePreferences().Float(engine::KeyToText(name), std::numeric_limits<float>::quiet_NaN());
    return std::isnan(stored) ? 1 : stored;
}
void SafeModeSettingManager::SetSetting(SettingName name, float value) {
    engine::ThePreferences().SetFloat(engine::KeyToText(name), value);
    engine::ThePreferences().Save();
}

}  // namespace game::safemode
