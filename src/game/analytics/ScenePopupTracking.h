#pragma once
#include "game/kit/singletons/SingletonOf.h"

namespace game {

// Which screen and popups the player sees, so that events can tell.
class ScenePopupTracking : public SingletonOf<ScenePopupTracking> {
public:
    static void StoreCurrentScene(std::string sceneName);
    static void StoreCurrentPopup(std::string popupName);
    static void RemoveCurrentPopup(const std::string& popupName);

    std::string scene;
    std::vector<std::string> popups;
};

}  // namespace game
