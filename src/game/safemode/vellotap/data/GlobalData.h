#pragma once
#include "engine/base/types/Type.h"

namespace game::vellotap {

// Settings of the game, saved under the names of their fields.
struct GlobalData {
    bool IsMusicOn = true, IsSoundOn = true, IsVibrateOn = true;
    std::string LanguageVersion = "1.0", LanguageID;
    bool IsFistOpen = true, IsSetDefaultRemoteValues = false, IsSetupNotification = false;
    bool EnableSfx = true;
    float VolumeSfx = 0.7f;  // of hit sounds
    bool enableGachaHelper = false;

    static void Load(GlobalData& slot);
    void Save() const;
    DESCRIBED(GlobalData, IsMusicOn, IsSoundOn, IsVibrateOn, LanguageVersion, LanguageID, IsFistOpen,
              IsSetDefaultRemoteValues, IsSetupNotification, EnableSfx, VolumeSfx, enableGachaHelper)
};

}  // namespace game::vellotap
