#pragma once

namespace game {

// Names of a theme's parts.
struct ThemeUtils {
    static std::string GetMoodObjectName(std::string_view themeId);  // "NEW_DEFAULT" has "moodNewDefault"
};

}  // namespace game
