#include "game/songlists/StoragePermission.h"

#include "game/app/SceneManager.h"
#include "game/app/boot/PhoneBridges.h"
#include "game/kit/screens/Scenes.h"

namespace game {

using namespace engine;

void AfterStoragePermission(Delegate<void()> action) {
    if (UniAndroidPermission::Instance().IsPermitted()) return action();
    const Delegate<void()> confirmed = [action] {
        SceneManager::CloseScene();
        if (action) action();
    };
    SceneManager::OpenPopup(Scenes::ConfirmPermission, confirmed);
}

}  // namespace game
