#include "game/config/remote/AdSettings.h"

#include "engine/files/Preferences.h"

namespace game {

bool OpenAppAdModel::IsCanShowWhenLaunch() const {
    const bool isNewUser = engine::ThePreferences().Int("IS_NEW_USER", -1) < 1;
    return bIsShowOpenAdsWhenLaunch && !(bIsShowAdsLaunchExclude1stOpen && isNewUser);
}

}  // namespace game
