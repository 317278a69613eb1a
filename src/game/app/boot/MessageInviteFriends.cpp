#include "game/app/boot/MessageInviteFriends.h"

#include "engine/host/App.h"
#include "engine/ui/Label.h"

namespace game {

void MessageInviteFriends::OnSet(const engine::Any& data) {
    model_ = data.Or<MessageBoxDataModel>({});
    message->text = model_.message;
}

void MessageInviteFriends::OnKeyBack() { engine::TheApp().Quit(); }  // there is nothing behind it to go back to

void MessageInviteFriends::OnYesClick() const {
    if (model_.OnYesButtonClicked) model_.OnYesButtonClicked();
}

}  // namespace game
