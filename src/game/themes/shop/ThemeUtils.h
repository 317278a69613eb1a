#pragma once

namespace game {

// Names of a theme's parts. Unused in the game.
struct ThemeUtils {
    static std::string GetMoodObjectName(std::string_view themeId);  // "NEW_DEFAULT" has "moodNewDefault"
};

}  // namespace game
