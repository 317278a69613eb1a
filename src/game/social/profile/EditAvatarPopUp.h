#pragma once
#include "game/kit/bus/MessageBus.h"
#include "game/social/profile/ProfileEditPopup.h"

namespace game {

class AvatarSelectItem;

// The avatar picker: the first seven are free, each of the others opens with a video.
class EditAvatarPopUp : public ProfileEditPopup {
public:
    struct AvatarSetInfo {
        std::string Prefix;
        int count = 0;
    };
    engine::Ref<engine::Entity> _grid, _avatarSelectItemPrefab;
    // One of the two is shown: a locked avatar has to be unlocked before it can be saved.
    engine::Ref<engine::Entity> btnSave, btnUnlock;

    // Avatars of sets without a prefix are numbered through; each set with a prefix begins at 1.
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

}  // namespace game
