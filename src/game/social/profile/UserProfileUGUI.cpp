#include "game/social/profile/UserProfileUGUI.h"

#include "engine/base/text/Format.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/app/SceneManager.h"
#include "game/app/boot/CMPWrapper.h"
#include "game/config/app/GameInfo.h"
#include "game/kit/Singleton.h"
#include "game/kit/screens/MergeSceneType.h"
#include "game/player/PlayerDataService.h"
#include "game/social/profile/AvatarFrameLevelLoader.h"
#include "game/ui/helpers/ObjectExtensions.h"
#include "game/ui/states/VisualState.h"
#include "game/ui/views/SV_Root.h"
#include "platform/browser/Browser.h"

namespace game {
namespace {

using enum MessageBusType;

}  // namespace

void UserProfileUGUI::OnEnabled() {
    for (const MessageBusType type :
         {SwitchBackToHome, LogedIntoServer, UserLevelChanged, SetUserAvatar, SetUsername}) {
        messages_.Add(type, {this, &UserProfileUGUI::OnRefreshUI});
    }
    OnRefreshUI({});
    Start(LogProfileEngagement());
}

void UserProfileUGUI::OnRefreshUI(const Message&) {
    PlayerDataModel& player = TheProfile();
    PlayerDataService::Instance().CurrentAvatarSprite = ResourcesManager::GetAvatar(player.avatarId);
    SayName(txtName, ShownName());
    Say(txtStar, engine::FormatNumber(player.GetTotalStar(), "N0"));
    Say(txtCrown, engine::FormatNumber(player.GetTotalCrown(), "N0"));
    flag_.ShowFlag(imgFlag, player.country);
    SetActiveIfNotNull(closeButton, PlayerDataService::Instance().IsHideBottomBar());
    SetActiveIfNotNull(privactOptionsBtn, CMPWrapper::isPrivacyOptionsRequired());
    if (imageFrameAvatar) imageFrameAvatar->LoadSprite(ShownLevel());
}

engine::Routine UserProfileUGUI::LogProfileEngagement() const {
    co_await engine::Seconds(3);
    AnalyticsHelper::LogProfileEngagement();
}

void UserProfileUGUI::SetBackgroundCardState(const std::string& state) const {
    if (_backgroundCardVS) _backgroundCardVS->SetState(state);
}

void UserProfileUGUI::OnEditAvatarClicked() const {
    AnalyticsHelper::LogNormalAnalytic("avatar_profile_click");
    SceneManager::OpenPopup(Scenes::EditAvatarPopUp);
}

void UserProfileUGUI::OnEditProfileClicked() const { SceneManager::OpenPopup(Scenes::EditUserProfilePopUp); }

void UserProfileUGUI::OnChooseLanguageClicked() const { SceneManager::OpenPopup(Scenes::ChooseLanguagePopUp); }

void UserProfileUGUI::OnFriendsClicked() const { SV_Root::Instance().LoadScreen(PopupID::LeaderboardPopup); }

void UserProfileUGUI::OnSettingsClicked() const { SV_Root::Instance().LoadScreen(PopupID::UserProfilerPopup, true); }

void UserProfileUGUI::OnCloseUserProfile() const { MessageBus::Announce({SetSceneType, MergeSceneType::HOME}); }

void UserProfileUGUI::OnClickPrivacyLink() const { platform::OpenUrl(Singleton::GameInfo().PrivacyUrl); }

void UserProfileUGUI::OnShowPopupRating() const { SV_Root::Instance().LoadPopup(PopupID::RateMessagePopup, {}, false); }

void UserProfileUGUI::OnEditPrivacyOptions() const {
    CMPWrapper::Instance().ShowPrivacyOptionsForm(
        [button = privactOptionsBtn](bool) { SetActiveIfNotNull(button, CMPWrapper::isPrivacyOptionsRequired()); });
}

}  // namespace game
