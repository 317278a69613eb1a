/*
 * Opens the popup named by popupScene unless the current scene is RoomPlayer.
 */
#include "game/legacy/menus/widgets/PopupButton.h"

#include "game/app/SceneManager.h"

namespace game {

void PopupButton::OpenSpecifiedPopup() const {
    if (SceneManager::CurrentScene() != Scenes::RoomPlayer) SceneManager::OpenPopup(popupScene);
}

}  // namespace game
