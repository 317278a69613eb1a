#pragma once
#include "game/kit/bus/MessageBus.h"
#include "game/social/account/SignIn.h"

namespace game {

// The sign-in button of a menu. It hides once the player has signed in.
class SignInButtonGroup : public engine::Component {
public:
    engine::Ref<engine::Entity> target;
    std::string location = "ldb";
    engine::Event<> OnStatusChanged;

    void OnSignInClick() const { SignIn::Begin(location); }
    void OnLinkAppleClick() const;
    DESCRIBED(SignInButtonGroup, target, location, OnStatusChanged, OnSignInClick, OnLinkAppleClick)

private:
    void OnEnabled() override;
    void OnDisabled() override { messages_.Clear(); }
    void UpdateUIState() const;
    MessageSubscriptions messages_;
};

}  // namespace game
