/*
 * Decides whether the player is offered a choice of theme or tiles before a play. Each check joins
 * membership in a test with the state of the current play, and the two theme checks also need the
 * internet. The second theme test has settings of its own, which are settled on first use and
 * shared for the rest of the run, and which say how far the player must have come.
 */
#include "game/config/abtest/ConfigABThemeSelection.h"

#include "engine/base/text/Text.h"
#include "game/config/ConfigManager.h"
#include "game/config/abtest/ABConfigLoader.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/kit/utilities/DeviceUtils.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataModel.h"
#include "game/player/PlayerDataService.h"
#include "game/songs/ConfigSongDataItem.h"

namespace game {
namespace {

constexpr const char* kThemes = "AB_THEME_SELECTION";
constexpr const char* kThemesV2 = "AB_THEME_SELECTION_V2";
constexpr const char* kTiles = "AB_THEME_TILES_SELECTION";

engine::PerRun<std::optional<SelectionThemeV2Config>> settings;
engine::PerRun<std::string> eventFromTheme;

bool IsIn(const char* test) { return AbtestController::Instance().GetOptionAb(test) >= 0; }
std::string DataOf(const char* test) { return AbtestController::Instance().GetDataOptionAb(test); }

// A value of -1 switches a condition off. With levelX -1 and songStartX 5 the player needs five
// song starts; with songStartX -1 and levelX 3, level 3. If both are set to something else, the
// answer is false.
bool IsFarEnough(const SelectionThemeV2Config& config) {
    if (config.levelX == -1) return GlobalService::GetSongStartTotal(false) >= config.songStartX;
    return config.songStartX == -1 && PlayerDataService::Instance().GetPlayerData().Level() >= config.levelX;
}

}  // namespace

// The test's data goes before the global configuration. The result is kept, so a first call before
// the tests are decided would settle on the global settings for the whole run. Callers get a
// reference to the shared record, and a change to it is seen by all of them.
SelectionThemeV2Config& ConfigABThemeSelection::configTheme() {
    if (!*settings) *settings = OptionOf<SelectionThemeV2Config>(kThemesV2);
    if (!*settings) *settings = ConfigManager::Instance().GameConfigsFrb().globalConfig.configSelectionThemeV2;
    return **settings;
}

std::string& ConfigABThemeSelection::EventFromTheme() { return *eventFromTheme; }

bool ConfigABThemeSelection::RunOnlySongListAndThemeDefault() {
    GlobalService& global = GlobalService::Instance();
    const std::string theme = engine::ToLower(global.actionPhaseThemes);
    if ((theme != "default" && theme != "effect_01") || global.IsChallengeMode()) return false;
    const SongPtr song = global.CurrentSongPlay();
    // Having no current song counts as allowed; only the two popular pack types are refused.
    return !song || (song->Types_S() != SongTypes::PACK_POPULAR && song->Types_S() != SongTypes::PACK_POPULAR_NOR);
}

// Themes come over the air; tile sets do not.
bool ConfigABThemeSelection::RunSelectionTheme() {
    return IsIn(kThemes) && DeviceUtils::HasInternet() && RunOnlySongListAndThemeDefault();
}
bool ConfigABThemeSelection::RunSelectionThemeV2() {
    // The settings come last, so this check does not settle them for a player outside the test.
    return IsIn(kThemesV2) && DeviceUtils::HasInternet() && RunOnlySongListAndThemeDefault() &&
           IsFarEnough(configTheme());
}
bool ConfigABThemeSelection::RunSelectionThemeTiles() { return IsIn(kTiles) && RunOnlySongListAndThemeDefault(); }

std::string ConfigABThemeSelection::RunSelectionThemeData() { return DataOf(kThemes); }
std::string ConfigABThemeSelection::RunSelectionThemeV2Data() { return DataOf(kThemesV2); }
std::string ConfigABThemeSelection::RunSelectionThemeTilesData() { return DataOf(kTiles); }

}  // namespace game
