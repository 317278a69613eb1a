#include "game/ui/popups/Notice.h"

#include "game/app/SceneManager.h"
#include "game/ui/LocalizationData.h"
#include "game/ui/views/MessageBoxDataModel.h"

namespace game {

void ShowNotice(std::string_view textKey) {
    MessageBoxDataModel notice(LocalizationData::Get(textKey), {}, true);
    notice.messageYes = LocalizationData::Get("254");
    SceneManager::OpenPopup(Scenes::MessageBoxPopup, std::move(notice));
}

}  // namespace game
