#pragma once
#include "engine/base/types/Type.h"

namespace game::safemode {

// The settings that small games share, kept as preferences of these names: from 0 to 1.
enum class SettingName : int { MusicVolume = 0, SfxVolume = 1, NoteSpeed = 2, AutoPlay = 3 };
DESCRIBED_ENUM(SettingName, MusicVolume, SfxVolume, NoteSpeed, AutoPlay)

struct SafeModeSettingManager {
    static float GetSetting(SettingName name);  // 1 when it was never stored
    static void SetSetting(SettingName name, float value);
};

}  // namespace game::safemode
