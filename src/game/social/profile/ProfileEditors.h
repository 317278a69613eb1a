#pragma once
// Where the player changes name, avatar and language.
#include "game/kit/bus/MessageBus.h"
#include "game/social/SocialHelpers.h"
#include "game/ui/views/SVView.h"

namespace engine {
class TextField;
}

namespace game {

// Shows the player's avatar on the image beside it, also after a change.
class PlayerAddressableAvatar : public engine::Component {
public:
    void LoadAvatar();
    DESCRIBED(PlayerAddressableAvatar, LoadAvatar)

private:
    void OnCreated() override;
    void OnEnabled() override { LoadAvatar(); }
    MessageSubscriptions messages_;
    LatePicture picture_;
};

// A popup that sends a change to the profile server, one at a time.
class ProfileEditPopup : public SVView {
public:
    engine::Ref<engine::Label> _errorText;
    void OnKeyBack() override { OnClose(); }
    DESCRIBED(ProfileEditPopup, _errorText)

protected:
    void ShowError(const std::string& error) const;
    // Closes once the server has taken it, and the profile has it too.
    engine::Task<> Submit(std::string name, std::string avatarId);

private:
    bool _isProcessing = false;
};

class EditUserProfilePopUp : public ProfileEditPopup {
public:
    static constexpr std::size_t kLongestName = 16;
    engine::Ref<engine::TextField> _usernameTextInput;

    static bool IsValidUsername(std::string_view name);
    void OnSet(const engine::Any& given) override;
    void OnSaveClicked();
    void OnEditAvatarClicked();
    DESCRIBED(EditUserProfilePopUp, _usernameTextInput, OnSaveClicked, OnEditAvatarClicked)
};

// A cell of the avatar picker.
class AvatarSelectItem : public engine::Component {
public:
    engine::Ref<engine::Image> avatar;
    engine::Ref<engine::Entity> check, lockedOverlay, highlight;
    engine::Event<AvatarSelectItem&> OnClick;
    std::string AvatarId;
    bool IsLocked = false;  // until a video was watched

    void RefreshUI(bool isSelected);
    void Click();
    DESCRIBED(AvatarSelectItem, avatar, check, lockedOverlay, highlight, Click)

private:
    LatePicture picture_;
    std::string shown_;
};

// The avatar picker: the first seven are free, each of the others opens with a video.
class EditAvatarPopUp : public ProfileEditPopup {
public:
    struct AvatarSetInfo {
        std::string Prefix;
        int count = 0;
    };
    engine::Ref<engine::Entity> _grid, _avatarSelectItemPrefab;
    engine::Ref<engine::Entity> btnSave, btnUnlock;  // one of them, by the avatar that is chosen

    // Sets without a prefix share one running number; each of the others counts by itself.
    static std::vector<std::string> GenerateAvatarIds(const std::vector<AvatarSetInfo>& sets);
    void OnSet(const engine::Any& given) override;
    void OnAfterHide() override { messages_.Clear(); }
    void OnSaveClicked();
    void OnUnlockClick();
    DESCRIBED(EditAvatarPopUp, _grid, _avatarSelectItemPrefab, btnSave, btnUnlock, OnSaveClicked, OnUnlockClick)

private:
    engine::Task<> BuildAvatarList();
    void SelectAvatar(AvatarSelectItem& item);
    void OnAvatarUnlocked(const Message& message);

    std::vector<engine::Ref<AvatarSelectItem>> _avatarSelectItems;
    engine::Ref<AvatarSelectItem> _selectedItem, unlocking_;
    engine::Task<> building_;
    MessageSubscriptions messages_;
};

// Shows the current language with its flag.
class LanguageDisplay : public engine::Component {
public:
    engine::Ref<engine::Label> txtLanguage;
    engine::Ref<engine::Image> imgLanguageFlag;
    std::string language;  // empty: the current one

    void UpdateLanguage();
    DESCRIBED(LanguageDisplay, txtLanguage, imgLanguageFlag)

private:
    void OnEnabled() override;
    void OnDisabled() override;
    LatePicture flag_;
};

// Offers the languages that have texts.
class ChooseLanguagePopUp : public SVView {
public:
    engine::Ref<engine::Entity> _container, _rowTemplate;
    void OnSet(const engine::Any& given) override;
    void OnKeyBack() override { OnClose(); }
    DESCRIBED(ChooseLanguagePopUp, _container, _rowTemplate)
};

}  // namespace game
