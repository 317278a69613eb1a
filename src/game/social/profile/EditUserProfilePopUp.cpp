/*
 * Lets the player edit the name, checks it locally and hands a changed one to Submit. OnSet fills
 * the field before the popup is shown, and OnAfterShow gives it the focus. Problems found here
 * appear in the error text without a request to the server.
 */
#include "game/social/profile/EditUserProfilePopUp.h"

#include <unicode/uchar.h>

#include "engine/base/text/Text.h"
#include "engine/ui/widgets/TextField.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/app/SceneManager.h"
#include "game/player/PlayerDataModel.h"
#include "game/social/SocialHelpers.h"
#include "game/ui/LocalizationData.h"

namespace game {

// An empty name passes, so the caller has to test for that itself.
bool EditUserProfilePopUp::IsValidUsername(std::string_view name) {
    // Length is counted in UTF-16 units: an emoji of two units leaves 14 of the 16.
    const std::u16string units = engine::ToUtf16(name);
    return units.size() <= kLongestName &&
           std::ranges::none_of(units, [](char16_t unit) { return u_isUWhiteSpace(unit); });
}

void EditUserProfilePopUp::OnSet(const engine::Any&) {
    _usernameTextInput->label->markup = false;
    _usernameTextInput->SetTextSilently(ShownName());
    ShowError("");
}

// Only now: a field that is not active takes no keyboard.
void EditUserProfilePopUp::OnAfterShow() {
    ProfileEditPopup::OnAfterShow();
    _usernameTextInput->Focus();
}

void EditUserProfilePopUp::OnSaveClicked() {
    const std::string name = _usernameTextInput->Text();
    if (name == ShownName()) return OnClose();  // an account's name may have blanks
    if (name.empty()) ShowError(LocalizationData::Get("social.nameEmpty"));
    else if (!IsValidUsername(name)) ShowError(LocalizationData::Get("social.nameInvalid"));
    else Submit(name, "");
}

void EditUserProfilePopUp::OnEditAvatarClicked() {
    AnalyticsHelper::LogNormalAnalytic("avatar_profile_click");
    OnClose();
    SceneManager::OpenPopup(Scenes::EditAvatarPopUp);
}

}  // namespace game
