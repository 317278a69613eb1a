/*
 * Shows and hides the parts of the top bar to suit the open tab. Enabling subscribes to the bus
 * and refreshes once by hand. After that, changes of user data or game mode read the tab from
 * ConfigManager, while a tab change brings the new tab in its message.
 */
#include "game/home/bars/TopBarController.h"

#include "engine/base/json/Json.h"
#include "game/config/ConfigManager.h"
#include "game/kit/logging/LogV2.h"
#include "game/ui/views/SV_Root.h"

namespace game {
namespace {

bool HasOwnHeader(MergeSceneType tab) {
    return tab == MergeSceneType::PROFILE || tab == MergeSceneType::ARTIST_COLLECTION;
}

}  // namespace

void TopBarController::OnEnabled() {
    messages_.Add(MessageBusType::UserDataChanged, {this, &TopBarController::RefreshIcon});
    messages_.Add(MessageBusType::SwitchGameMode, {this, &TopBarController::RefreshIcon});
    messages_.Add(MessageBusType::OnChangeSceneType, {this, &TopBarController::OnSwitchSceneType});
    // The messages only report changes, so the state at the start is set here; the handler ignores
    // its argument.
    RefreshIcon({});
}

void TopBarController::RefreshIcon(const Message&) {
    SetState(
        {.userProfiler = !HasOwnHeader(ConfigManager::Instance().CurrentSceneType()), .coin = false, .diamond = false});
}

void TopBarController::SetState(const TopBarState& state) const {
    if (LogV2::CheckTag("home")) LogV2::Log("home", "[TopBarController] SetState: " + engine::WriteJson(state));
    objUserProfiler->SetActive(state.userProfiler);
}

void TopBarController::OnSwitchSceneType(const Message& message) {
    // A message without a tab counts as NONE: the profile and the tools are shown, the meta
    // content is hidden.
    const MergeSceneType tab = message.data.Or(MergeSceneType::NONE);
    _objMetaContent->SetActive(tab == MergeSceneType::DISCOVERY || tab == MergeSceneType::HOME ||
                               tab == MergeSceneType::LEVEL_JOURNEY);
    objUserProfiler->SetActive(!HasOwnHeader(tab));
    if (tools) tools->SetActive(!HasOwnHeader(tab));
}

void TopBarController::OpenSettings() const { SV_Root::Instance().LoadScreen(PopupID::UserProfilerPopup, true); }

}  // namespace game
