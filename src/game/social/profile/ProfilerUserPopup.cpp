#include "game/social/profile/ProfilerUserPopup.h"

#include "engine/files/Preferences.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/analytics/ScenePopupTracking.h"
#include "game/config/ConfigManager.h"
#include "game/config/app/GameConfigModel.h"
#include "game/settings/SettingSceneMerge.h"
#include "game/ui/helpers/ObjectExtensions.h"
#include "game/ui/views/SV_Root.h"

namespace game {
namespace {

using enum MessageBusType;

constexpr const char* LIKE_FANPAGE = "LIKE_FANPAGE";

}  // namespace

void ProfilerUserPopup::OnEnabled() {
    SVView::OnEnabled();
    for (const MessageBusType type : {UserProfileClose, JumpToDiscovery}) {
        messages_.Add(type, {*this, [this](const Message&) { OnClose(); }});
    }
    messages_.Add(ProfileSettingClose, {*this, [this](const Message&) { OnProfileSettingClose(); }});
    messages_.Add(ProfileLeaderboardOpen,
                  [](const Message&) { SV_Root::Instance().LoadScreen(PopupID::LeaderboardPopup); });
}

void ProfilerUserPopup::OnDisabled() {
    messages_.Clear();
    ScenePopupTracking::RemoveCurrentPopup("settings");
}

void ProfilerUserPopup::OnSet(const engine::Any& given) {
    showSetting = given.Or(false);
    ResetUI();
    if (showSetting) ShowSetting();
}

void ProfilerUserPopup::ResetUI() const {
    ProfileCanvas->SetActive(true);
    settingScene->Owner().SetActive(false);
    UpdateFanpageBadge();
}

void ProfilerUserPopup::UpdateFanpageBadge() const {
    const int clicks = engine::ThePreferences().Int(LIKE_FANPAGE, -1);
    SetActiveIfNotNull(fanpageObj, clicks < ConfigManager::Instance().GameConfigs().fanpageClick);
}

void ProfilerUserPopup::ShowSetting() const {
    ProfileCanvas->SetActive(false);
    settingScene->Owner().SetActive(true);
    settingScene->ResetContentScrollView();
    ScenePopupTracking::StoreCurrentPopup("settings");
}

void ProfilerUserPopup::OnBtnSettingClicked() const {
    ShowSetting();
    AnalyticsHelper::LogNormal("setting_click");
}

void ProfilerUserPopup::OnProfileSettingClose() const {
    ResetUI();
    ScenePopupTracking::RemoveCurrentPopup("settings");
}

// Back leads to where the player came from: to the card only if that was shown first.
void ProfilerUserPopup::OnKeyBack() {
    if (settingScene->Active() && !showSetting) OnProfileSettingClose();
    else OnBtnCloseClicked();
}

void ProfilerUserPopup::OnBtnCloseClicked() {
    OnClose();
    AnalyticsHelper::LogNormal("profile_back_home");
}

void ProfilerUserPopup::OnBtnLikeFanPage() const {
    engine::ThePreferences().SetInt(LIKE_FANPAGE, std::max(engine::ThePreferences().Int(LIKE_FANPAGE), 0) + 1);
    engine::ThePreferences().Save();
    settingScene->LikeFanpage();
    UpdateFanpageBadge();
}

void ProfilerUserPopup::OnMusicSyncClicked() const {
    SV_Root::Instance().LoadPopup(PopupID::SyncMusicPopup, {}, false);
}

}  // namespace game
