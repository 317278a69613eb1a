#pragma once
#include "engine/base/Prelude.h"

namespace game {

// What developers set to try the game, and the game itself reads. These last for the run.
struct DeveloperSwitches {
    bool bCachedSongs = true;  // off: charts and sounds are fetched anew for each play
    bool isShowDebugLine = false;
    bool useTouchAssistant = false;
    bool isUseGreenBG = false;
    bool SkipTutorialReviveCheck = false;
    // These change the boxes in which a touch hits a tile.
    float additionSize = 1;
    float yOffset = 0;
    float flickDistance = 1;
};
DeveloperSwitches& TheDeveloperSwitches();

// These are kept in the preferences, by these keys.
namespace developer {

inline constexpr const char* kDevMode = "gm_tool_dev_mode";
inline constexpr const char* kTestSongList = "gm_tool_use_test_song_list";
inline constexpr const char* kAppHarbrDebug = "gm_tool_enable_appharbr_debug";
inline constexpr const char* kShowOnStart = "gm_show_on_start";  // the log viewer
inline constexpr const char* kForceCountry = "gm_tool_force_country";
inline constexpr const char* kOverrideTheme = "PREF_OVERRIDE_THEME";
inline constexpr const char* kLocalTime = "gm_tool_set_localtime";
inline constexpr const char* kIronSourceTest = "gm_ironsource_test_suite";
inline constexpr const char* kApprovalProcess = "gm_tool_approval_process";
inline constexpr const char* kAutoPlay = "gm_tool_auto_play";
inline constexpr const char* kManualConfig = "Manual_set_config_ab_test";

// Addresses of bundles: one to try, and the one that the build has, as it was first.
inline constexpr const char *kTestBundles = "PREF_TEST_ASSETBUNDLE_URL",
                            *kProductionBundles = "PREF_PRODUCTION_ASSETBUNDLE_URL";

bool Has(const char* key);  // whether that switch is on
void Switch(const char* key, bool on);
std::string ForcedCountry();  // empty: none; lower case

}  // namespace developer

}  // namespace game
