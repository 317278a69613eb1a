#include "game/app/boot/GamePreinitializer.h"

#include "engine/files/Preferences.h"
#include "game/app/GameSettingInitial.h"
#include "game/config/remote/FireBaseConfigManager.h"

namespace game {

void GamePreinitializer::OnFirstFrame() {
    engine::Preferences& preferences = engine::ThePreferences();
    GameSettingInitial::LoadLocalGameVersions();
    preferences.SetInt("Pre_isLoadLocalGameVersions", 1);
    FireBaseConfigManager::Instance().InitDefaultData();
    preferences.SetInt("Pre_isLoadDefaultFirebaseConfig", 1);
    preferences.Save();
    engine::Destroy(Owner());
}

}  // namespace game
