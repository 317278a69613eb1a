#include "game/devtools/panel/switches/GMSwitches.h"

#include "engine/files/Preferences.h"
#include "engine/host/App.h"
#include "engine/ui/widgets/TextField.h"
#include "game/config/DeveloperSwitches.h"
#include "game/devtools/console/DataWipe.h"
#include "game/devtools/panel/info/FPS.h"
#include "game/devtools/panel/info/FpsGraph.h"
#include "game/devtools/panel/switches/GMSwitchKey.h"
#include "game/liveops/party/PartyManager.h"
#include "game/songs/loading/TheNewSongListManager.h"

namespace game {
namespace {

constexpr const char *GM_BATTLE_MODE = "gm_battle_mode", *GM_TOOL_TEST_BANNER = "gm_test_banner",
                     *GM_TOOL_RANK_SERVER = "gm_tool_rank_server", *PREF_TEST_ENVIRONMENT = "PREF_TEST_ENVIRONMENT",
                     *PREF_TEST_IG_POPUP = "PREF_TEST_IG_POPUP", *kChina = "cn";

using engine::ThePreferences;

bool IsChina() { return ThePreferences().Text(developer::kForceCountry) == kChina; }
void Show(const engine::Ref<GMSwitchKey>& key, bool isOn, const char* on, const char* off) {
    if (key) key->Show(isOn ? on : off, isOn);
}

}  // namespace

void GMSwitches::OnFirstFrame() {
    if (customSongListURLInputField) {
        customSongListURLInputField->SetTextSilently(TheNewSongListManager::CustomSongListURL());
        customSongListURLInputField->changed += &TheNewSongListManager::SetCustomSongListURL;
    }
    if (inputServerRanking) {
        inputServerRanking->SetTextSilently(ThePreferences().Text(GM_TOOL_RANK_SERVER));
        inputServerRanking->SetInteractable(false);
    }
    Refresh();
}

void GMSwitches::Refresh() const {
    const auto has = &developer::Has;
    Show(devModeBtnText, has(developer::kDevMode), "Disable DevMode", "Enable DevMode");
    Show(testSongListBtnText, has(developer::kTestSongList), "Disable Test Song List", "Enable Test Song List");
    Show(enableAppHarbrDebugText, has(developer::kAppHarbrDebug), "Disable AppHarbr Debug", "Enable AppHarbr Debug");
    Show(chinaText, IsChina(), "China: ON", "China: OFF");
    Show(customSongListURLButtonText, TheNewSongListManager::IsUsingCustomSongListURL(), "Custom Song List URL: ON",
         "Custom Song List URL: OFF");
    Show(showGMText, has(developer::kShowOnStart), "ShowGM: ON", "ShowGM: OFF");
    Show(battleModeText, has(GM_BATTLE_MODE), "BattleMode\nLocal", "BattleMode\nLive");
    Show(testBannerBtnText, has(GM_TOOL_TEST_BANNER), "Test Banner: ON", "Test Banner: OFF");
    Show(testEnvironmentText, has(PREF_TEST_ENVIRONMENT), "Turn OFF test environment", "Turn ON test environment");
    Show(cachedSongBtnText, TheDeveloperSwitches().bCachedSongs, "Cached Songs: ON", "Cached Songs: OFF");
    Show(toggleFPSText, objFPS && objFPS->OwnActive(), "Hide FPS", "Show FPS");
    Show(graphText, FpsGraph::IsVisible(), "Hide FPS graph", "Show FPS graph");
}

// ---------------------------------------------------------------- kept
void GMSwitches::Flip(const char* key) {
    developer::Switch(key, !developer::Has(key));
    Refresh();
}
void GMSwitches::GM_ToggleDevMode() { Flip(developer::kDevMode); }
void GMSwitches::GM_ToggleTestSongList() { Flip(developer::kTestSongList); }
void GMSwitches::GM_ToggleAppHarbrDebug() { Flip(developer::kAppHarbrDebug); }
void GMSwitches::GM_ToggleShowGMOnStart() { Flip(developer::kShowOnStart); }
void GMSwitches::GM_ToggleBattleModeServer() { Flip(GM_BATTLE_MODE); }
void GMSwitches::ButtonToggleTestBanner_OnClick() { Flip(GM_TOOL_TEST_BANNER); }

void GMSwitches::GM_ToggleCustomSongListURL() {
    TheNewSongListManager::SetCustomSongListURL(customSongListURLInputField->Text());
    TheNewSongListManager::SetUseCustomSongListURL(!TheNewSongListManager::IsUsingCustomSongListURL());
    Refresh();
}

void GMSwitches::GM_ToggleRankServer() {
    const bool wasLocked = !inputServerRanking->Interactable();
    inputServerRanking->SetInteractable(wasLocked);
    if (wasLocked) return inputServerRanking->Focus();
    ThePreferences().SetText(GM_TOOL_RANK_SERVER, inputServerRanking->Text());
    ThePreferences().Save();
}

// ---------------------------------------------------------------- of this run
void GMSwitches::CachedSongs_OnClick() {
    bool& isOn = TheDeveloperSwitches().bCachedSongs;
    isOn = !isOn;
    Refresh();
}
void GMSwitches::GM_ToggleFPS() {
    if (objFPS) objFPS->SetActive(!objFPS->OwnActive());
    Refresh();
}
void GMSwitches::GM_OffFPS() const { FPS::SetVisible(!FPS::IsVisible()); }
void GMSwitches::ToggleGraph() {
    FpsGraph::SetVisible(!FpsGraph::IsVisible());
    Refresh();
}

// ---------------------------------------------------------------- for the next start
void GMSwitches::GM_ToggleChinaConfig() {
    const bool wasChina = IsChina();
    ClearAllData();
    ThePreferences().SetText(developer::kForceCountry, wasChina ? "" : kChina);
    ThePreferences().Save();
    Refresh();
    engine::TheApp().Quit();
}
void GMSwitches::ButtonTestEnvironment_OnClick() {
    developer::Switch(PREF_TEST_IG_POPUP, !developer::Has(PREF_TEST_IG_POPUP));
    PartyDebug::SetTestPartyEnabled((PartyDebug::TestPartyEnabled() + 1) % 2);
    Flip(PREF_TEST_ENVIRONMENT);
    engine::TheApp().Quit();
}

}  // namespace game
