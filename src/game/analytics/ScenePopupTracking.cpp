#include "game/analytics/ScenePopupTracking.h"

#include "game/kit/utilities/Contains.h"

namespace game {

void ScenePopupTracking::StoreCurrentScene(std::string sceneName) { Instance().scene = std::move(sceneName); }
void ScenePopupTracking::StoreCurrentPopup(std::string popupName) {
    std::vector<std::string>& popups = Instance().popups;
    if (popupName != "QuestNoti" && !Contains(popups, popupName)) popups.push_back(std::move(popupName));
}
void ScenePopupTracking::RemoveCurrentPopup(const std::string& popupName) { std::erase(Instance().popups, popupName); }

}  // namespace game
