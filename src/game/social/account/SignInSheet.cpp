#include "game/social/account/SignInSheet.h"

#include "game/kit/bus/MessageBus.h"
#include "game/social/account/SignIn.h"

namespace game {

using enum MessageBusType;

void SignInSheet::Choose(std::string id, std::string name) {
    if (chosen_) return;
    chosen_ = AccountInfo{"facebook", id, id, std::move(name), ""};
    OnClose();
}

void SignInSheet::OnAfterHide() {
    if (const auto account = std::exchange(chosen_, std::nullopt)) SignIn::With(*account);
    else MessageBus::Announce({FacebookLoginFailed, {}});
}

}  // namespace game
