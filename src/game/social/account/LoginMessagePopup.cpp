#include "game/social/account/LoginMessagePopup.h"

#include "game/result/ResultSceneController.h"
#include "game/social/account/SignIn.h"

namespace game {

void LoginMessagePopup::OnLoginClick() {
    OnClose();
    ResultSceneController::CheckAndSentEvent("log_in_facebook");
    SignIn::Begin("message_popup");
}

}  // namespace game
