#include "game/settings/SettingSceneMerge.h"

#include "engine/files/Preferences.h"
#include "engine/host/App.h"
#include "engine/ui/widgets/ScrollView.h"
#include "engine/ui/widgets/Toggle.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/app/SceneManager.h"
#include "game/audio/AudioEffectManager.h"
#include "game/config/ConfigManager.h"
#include "game/config/DeveloperSwitches.h"
#include "game/config/abtest/ABTestManager.h"
#include "game/config/abtest/AbtestController.h"
#include "game/config/app/GameConfigManager.h"
#include "game/config/remote/FireBaseConfigManager.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/kit/Singleton.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/logging/LogV2.h"
#include "game/liveops/notices/CrossPromotionsManager.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/player/device/HapticFeedbackController.h"
#include "game/prompts/FeedbackDataModel.h"
#include "game/social/SocialHelpers.h"
#include "game/songs/play/StartPlay.h"
#include "game/songs/table/ConfigSongData.h"
#include "game/ui/LocalizationData.h"
#include "game/ui/helpers/ObjectExtensions.h"
#include "game/ui/views/SV_Root.h"
#include "platform/browser/Browser.h"

namespace game {
namespace {

using LocalizationData::Get;

constexpr const char* kMusic = "soundbackground";

const GameConfigFirebase& Remote() { return ConfigManager::Instance().GameConfigsFrb(); }
HapticTypeConfig OfferedHaptic() { return Remote().defaultConfig.hapticTileType; }

}  // namespace

void SettingSceneMerge::OnEnabled() {
    lastScreen = SceneManager::Instance().SceneLocation;
    SceneManager::Instance().SceneLocation = SceneLocationForAnalytics::setting;
    soundSwitch->SetSilently(engine::ThePreferences().Int(kMusic, 1) == 1);
    hapticSwitch->SetSilently(GlobalService::Instance().UserHapticSetting() != HapticTypeConfig::None);
    SetActiveIfNotNull(hapticBtn, OfferedHaptic() != HapticTypeConfig::None);
    SetActiveIfNotNull(tutorialActive, !ABTestManager::CheckOffTutorial());
    SetActiveIfNotNull(syncAudioObj, AbtestController::Instance().GetOptionAb("AB_SYNC_MUSIC") >= 0);
    SetActiveIfNotNull(perfectLineSetting, false);
    SetActiveIfNotNull(moreGames, CrossPromotionsManager::CheckHaveCross());
    SetActiveIfNotNull(developerReset, Singleton::GameConfigManager().IsDevMode());
}

void SettingSceneMerge::OnDisabled() {
    TrackedLocation& location = SceneManager::Instance().SceneLocation;
    if (location == SceneLocationForAnalytics::setting) location = lastScreen;
}

void SettingSceneMerge::ResetContentScrollView() const {
    if (scrollContent) scrollContent->ScrollTo(engine::Vec2(0));
}

void SettingSceneMerge::OnSoundChange(bool enableSound) const {
    engine::ThePreferences().SetInt(kMusic, enableSound);
    engine::ThePreferences().Save();
    AnalyticsHelper::LogEventWithAccummulatedUpdate("music_setting_click", {{"sound", enableSound ? "on" : "off"}});
    AudioEffectManager::Instance().MuteBGSound(!enableSound);
}

void SettingSceneMerge::OnHapticChange(bool on) const {
    GlobalService::Instance().SetUserHapticSetting(on ? OfferedHaptic() : HapticTypeConfig::None);
    AnalyticsHelper::LogEventWithAccummulatedUpdate("haptic_setting_click", {{"haptic", on ? "on" : "off"}});
    if (on) HapticFeedbackController::Instance().TileHaptic();  // a sample
}

void SettingSceneMerge::OnChooseLanguageClicked() const {
    AnalyticsHelper::LogNormal("language_setting_show");
    SceneManager::OpenPopup(Scenes::ChooseLanguagePopUp);
}

void SettingSceneMerge::OnFeedbackButtonClicked() const {
    AnalyticsHelper::LogNormal("feedback_click");
    SceneManager::OpenPopup(Scenes::FeedbackPopup, FeedbackDataModel::UserFeedback());
}

void SettingSceneMerge::OnRequestButtonClicked() const {
    AnalyticsHelper::LogClickItem("Request in SETTING");
    SceneManager::OpenPopup(Scenes::FeedbackPopup, FeedbackDataModel::SongRequest());
}

void SettingSceneMerge::OnTutorialClicked() const {
    AnalyticsHelper::LogNormal("tutorial_setting_click");
    const ConfigManager& tables = ConfigManager::Instance();
    if (!tables.configSongData() || tables.configSongData()->records.empty()) {
        return LogV2::LogError("this first song not exist in tutorial data");
    }
    SongPtr song = tables.configSongData()->records.front();
    if (Remote().TutorialFlow && Remote().TutorialFlow->newSong1m && tables.configTutorialSongData) {
        if (const SongPtr taught = tables.configTutorialSongData->GetSongDataItemById(song->id)) song = taught;
    }
    PlayerDataService::Instance().SetTutorialState(true);
    GlobalService::Instance().CurrentSongPlayType = "tutorial_setting";
    StartPlay(song, {.from = "tutorial_setting"});
    MessageBus::Announce({MessageBusType::UserProfileClose, {}});
    engine::ThePreferences().SetInt("PREF_FORCE_TUTORIAL_STATE", 1);
}

void SettingSceneMerge::OnPerfectAreaSetting() const {
    SV_Root::Instance().LoadScreen(PopupID::PerfectAreaSettingPopup);
}

void SettingSceneMerge::LikeFanpage() const {
    AnalyticsHelper::LogNormal("fb_like_click");
    platform::OpenUrl(Remote().FAN_PAGE_URL);
}

void SettingSceneMerge::OnClickMoreGames() const {
    SceneManager::OpenPopup(Scenes::CrossPromotionPopup);
    AnalyticsHelper::LogNormal("cross_promotion_show");
}

void SettingSceneMerge::OnClickThankPopUp() const { Tell(Get("settings.thanks"), Get("settings.thanksText")); }

void SettingSceneMerge::OnClickSpecialThankPopup() const {
    Tell(Get("settings.specialThanks"), Get("settings.specialThanksText"));
    AnalyticsHelper::LogNormal("special_thanks_popup_show");
}

void SettingSceneMerge::OnAboutTonvale() const {
    Tell(Get("1043", "About Tonvale"), Get("1042"));
    AnalyticsHelper::LogNormal("about_tov_popup_show");
}

void SettingSceneMerge::OnTermOfUserClicked() const { platform::OpenUrl(Remote().termsOfUserLinkIOS); }
void SettingSceneMerge::OnPrivatePolicesClicked() const { platform::OpenUrl(Remote().privatePolicesIOS); }

void SettingSceneMerge::ClearApply() const {
    if (!Singleton::GameConfigManager().IsDevMode()) return;
    engine::ThePreferences().DeleteAll();
    FireBaseConfigManager::Instance().GM_SaveCurrentConfig();
    developer::Switch(developer::kManualConfig, true);
    engine::TheApp().Quit();
}

}  // namespace game
