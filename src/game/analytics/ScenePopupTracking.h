#pragma once
#include "game/kit/singletons/SingletonOf.h"

namespace game {

// The screen and the popups that the player sees, under the names that analytics knows them by.
class ScenePopupTracking : public SingletonOf<ScenePopupTracking> {
public:
    // A see-all list reports SEE_ALL, a blank and its title.
    static constexpr const char *SEE_ALL = "see_all", *SEARCH = "search", *SETTINGS = "settings",
                                *INGAMEPOPUP = "ingamepopup", *INTROSCENE = "introscene";

    static std::string StandardizeName(std::string_view name);
    static void StoreCurrentScene(std::string_view sceneName);
    static void StoreCurrentPopup(std::string_view popupName);
    static void RemoveCurrentPopup(std::string_view popupName);  // closing another popup also closes see-all lists
    static std::string GetCurrentScenePopup();                   // what is on top

    std::string scene;
    std::vector<std::string> popups;  // the oldest first
};

}  // namespace game
