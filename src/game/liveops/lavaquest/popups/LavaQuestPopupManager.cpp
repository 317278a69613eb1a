#include "game/liveops/lavaquest/popups/LavaQuestPopupManager.h"

#include "engine/ui/Canvas.h"
#include "game/liveops/lavaquest/popups/LavaQuestPopupController.h"
#include "game/liveops/lavaquest/stage/LavaQuestCamera.h"
#include "game/liveops/lavaquest/stage/LavaQuestScreenController.h"

namespace game {

void LavaQuestPopupManager::OnFirstFrame() {
    const LavaQuestScreenController* lake = LavaQuestScreenController::Instance();
    auto* canvas = Owner().Get<engine::Canvas>();
    if (lake && canvas) canvas->camera = lake->GetCamera().Camera();
}

void LavaQuestPopupManager::ShowPopup(LavaQuestPopupName popupName, const engine::Any& data) const {
    const auto found = _popups.find(popupName);
    if (found == _popups.end() || !found->second) return;
    found->second->Owner().SetActive(true);
    found->second->ShowPopup(data);
}

LavaQuestPopupController* LavaQuestPopupManager::Open() const {
    for (const auto& [name, popup] : _popups) {
        if (popup && popup->Owner().Active()) return popup.Get();
    }
    return nullptr;
}

bool LavaQuestPopupManager::OnKeyBack() const {
    LavaQuestPopupController* popup = Open();
    if (popup) popup->OnKeyBack();
    return popup != nullptr;
}

}  // namespace game
