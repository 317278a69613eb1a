/*
 * Name editing on top of ProfileEditPopup, which sends the change; added here are the text field
 * and the check of what was typed.
 */
#pragma once
#include "game/social/profile/ProfileEditPopup.h"

namespace engine {
class TextField;
}  // namespace engine

namespace game {

// Where players change their name.
class EditUserProfilePopUp : public ProfileEditPopup {
public:
    // In UTF-16 units, so eight emoji of two units each fill it.
    static constexpr std::size_t kLongestName = 16;
    engine::Ref<engine::TextField> _usernameTextInput;

    static bool IsValidUsername(std::string_view name);
    void OnSet(const engine::Any& given) override;
    void OnAfterShow() override;
    void OnSaveClicked();
    void OnEditAvatarClicked();
    DESCRIBED(EditUserProfilePopUp, _usernameTextInput, OnSaveClicked, OnEditAvatarClicked)
};

}  // namespace game
