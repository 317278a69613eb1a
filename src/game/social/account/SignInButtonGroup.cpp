#include "game/social/account/SignInButtonGroup.h"

#include "game/social/SocialHelpers.h"
#include "game/ui/helpers/ObjectExtensions.h"
#include "game/ui/views/SV_Root.h"

namespace game {
namespace {

using enum MessageBusType;

}  // namespace

void SignInButtonGroup::OnEnabled() {
    for (const MessageBusType type :
         {FinishGetInfoFacebook, FacebookLoginFailed, LogedIntoServer, LoginParseFailed, LinkAccountChanged}) {
        messages_.Add(type, {*this, [this, type](const Message&) {
                                 UpdateUIState();
                                 if (type == FinishGetInfoFacebook || type == FacebookLoginFailed) OnStatusChanged();
                             }});
    }
    UpdateUIState();
}

void SignInButtonGroup::UpdateUIState() const { SetActiveIfNotNull(target, !IsSignedIn()); }

void SignInButtonGroup::OnLinkAppleClick() const {
    SV_Root::Instance().LoadPopup(PopupID::LinkAccountPopup, {}, false);
}

}  // namespace game
