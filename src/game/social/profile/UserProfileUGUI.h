#pragma once
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/kit/bus/MessageBus.h"
#include "game/social/SocialHelpers.h"

namespace game {

class AvatarFrameLevelLoader;
class VisualState;

// The profile card: the home screen's profile tab, and a pane of ProfilerUserPopup.
class UserProfileUGUI : public engine::Component {
public:
    engine::Ref<engine::Label> txtName, txtStar, txtCrown;
    engine::Ref<engine::Image> imgFlag;
    engine::Ref<engine::Entity> privactOptionsBtn, closeButton;
    engine::Ref<AvatarFrameLevelLoader> imageFrameAvatar;
    engine::Ref<VisualState> _backgroundCardVS;  // "Normal"; "Gold" while a level's reward waits

    void OnRefreshUI(const Message& message);
    void SetBackgroundCardState(const std::string& state) const;
    void OnEditProfileClicked() const;
    void OnEditAvatarClicked() const;
    void OnChooseLanguageClicked() const;
    void OnFriendsClicked() const;
    void OnSettingsClicked() const;
    void OnCloseUserProfile() const;
    void OnEditPrivacyOptions() const;
    void OnClickPrivacyLink() const;
    void OnShowPopupRating() const;

    DESCRIBED(UserProfileUGUI, txtName, txtStar, txtCrown, imgFlag, privactOptionsBtn, closeButton, imageFrameAvatar,
              _backgroundCardVS, OnEditProfileClicked, OnEditAvatarClicked, OnChooseLanguageClicked, OnFriendsClicked,
              OnSettingsClicked, OnCloseUserProfile, OnEditPrivacyOptions, OnClickPrivacyLink, OnShowPopupRating)

private:
    void OnEnabled() override;
    void OnDisabled() override { messages_.Clear(); }
    engine::Routine LogProfileEngagement() const;

    MessageSubscriptions messages_;
    LatePicture flag_;
};

}  // namespace game
