#include "game/safemode/tabbyfray/story/DialogController.h"

#include "game/safemode/tabbyfray/core/Layers.h"
#include "game/safemode/tabbyfray/story/DialogGroup.h"
#include "game/safemode/tabbyfray/story/DialogManager.h"

namespace game::tabbyfray {

void DialogController::StartDialog() {
    if (DialogManager* manager = DialogManager::instance()) manager->StartDialog(dialogGroup);
    HideExclamationMark();
}
void DialogController::HideExclamationMark() {
    if (exclamationMark) exclamationMark->SetActive(false);
}
void DialogController::OnPointerClick(const engine::PointerEvent&) {
    DialogManager* manager = DialogManager::instance();
    if (manager && manager->IsTalking()) manager->Advance();
    else if (Owner().layer == kInteractable) StartDialog();
}

}  // namespace game::tabbyfray
