/*
 * Sends a new name or avatar to the server and, once it is accepted, stores it in the profile,
 * saves, announces it and closes. After an error the popup stays open and the profile is
 * unchanged.
 */
#include "game/social/profile/ProfileEditPopup.h"

#include "game/analytics/AnalyticsHelper.h"
#include "game/app/SceneManager.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/logging/LogV2.h"
#include "game/player/PlayerDataService.h"
#include "game/social/SocialHelpers.h"
#include "game/social/profile/UserProfileServices.h"
#include "game/ui/LocalizationData.h"
#include "game/ui/widgets/Toast.h"

namespace game {

void ProfileEditPopup::ShowError(const std::string& error) const { SayName(_errorText, error); }

engine::Task<> ProfileEditPopup::Submit(std::string name, std::string avatarId) {
    // Sets the flag and reads its old value in one step, so a second tap during a request sends
    // nothing.
    if (std::exchange(_isProcessing, true)) co_return;
    ShowError("");
    SceneManager::SetLoadingVisible(true);
    const auto update = UserProfileServices::UpdateUser(name, avatarId);
    update.Then([] { SceneManager::SetLoadingVisible(false); });  // also when the popup is gone by then
    const std::optional<std::string> error = co_await update;
    // Cleared before the error is looked at, so that the player can try again.
    _isProcessing = false;
    if (error) {
        LogV2::Log("Error: " + *error);
        co_return ShowError(error->find("duplicate key") != error->npos ? LocalizationData::Get("social.nameTaken")
                                                                        : *error);
    }
    // An empty avatarId marks a change of name.
    if (avatarId.empty()) {
        TheProfile().SetUsername(name);
    } else {
        TheProfile().SetAvatarId(avatarId);
        AnalyticsHelper::LogNormalAnalytic("avatar_shop_save", "avatar_name", avatarId);
        ShowToast(LocalizationData::Get("social.avatarUpdated"));
    }
    PlayerDataService::Instance().ForceSave(true);
    // Comes after the profile was changed, because PlayerAddressableAvatar reads the new avatar
    // from there.
    MessageBus::Announce({avatarId.empty() ? MessageBusType::SetUsername : MessageBusType::SetUserAvatar, {}});
    OnClose();
}

}  // namespace game
