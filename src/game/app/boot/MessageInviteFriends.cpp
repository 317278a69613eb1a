#include "game/app/boot/MessageInviteFriends.h"

#include "engine/ui/Label.h"
#include "game/app/SceneManager.h"

namespace game {

void MessageInviteFriends::OnSet(const engine::Any& data) {
    model_ = data.Or<MessageBoxDataModel>({});
    message->text = model_.message;
    if (!model_.messageYes.empty()) yes->SetText(model_.messageYes);
}

void MessageInviteFriends::OnKeyBack() {
    if (model_.keyBack) model_.keyBack();
    else SceneManager::CloseScene();
}

void MessageInviteFriends::OnYesClick() const {
    if (model_.OnYesButtonClicked) model_.OnYesButtonClicked();
}

}  // namespace game
