#pragma once
#include "game/ui/views/SVView.h"

namespace game {

// Invites the player to sign in, or to link a second account.
class LoginMessagePopup : public SVView {
public:
    void OnKeyBack() override { OnClose(); }
    void OnLoginClick();
    DESCRIBED(LoginMessagePopup, OnLoginClick)
};

}  // namespace game
