#pragma once

namespace game {

// Whether the player may choose a theme before a play, and in which of its forms.
struct ConfigABThemeSelection {
    static bool RunSelectionTheme();
    static bool RunSelectionThemeV2();
    static bool RunSelectionThemeTiles();
    static bool RunsEither() { return RunSelectionThemeTiles() || RunSelectionTheme(); }  // of tiles, or of all
};

}  // namespace game
