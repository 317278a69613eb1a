#pragma once
#include <string>

namespace game {

struct SelectionThemeV2Config;

// The tests that offer a choice of theme or tiles before a play: whether each runs for the current song.
struct ConfigABThemeSelection {
    static constexpr const char* themePlayedName = "DEFAULT";

    static bool RunSelectionTheme();
    static bool RunSelectionThemeV2();
    static bool RunSelectionThemeTiles();
    // A choice of tiles, or of a whole theme.
    static bool RunsEither() { return RunSelectionThemeTiles() || RunSelectionTheme(); }
    static bool RunOnlySongListAndThemeDefault();  // neither a challenge nor a song with a theme of its own

    static std::string RunSelectionThemeData();
    static std::string RunSelectionThemeV2Data();
    static std::string RunSelectionThemeTilesData();
    static SelectionThemeV2Config& configTheme();  // game/config/remote/MenuSettings.h; settled once a run
    static std::string& EventFromTheme();
};

}  // namespace game
