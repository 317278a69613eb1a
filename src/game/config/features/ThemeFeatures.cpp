#include "game/config/features/ThemeFeatures.h"

namespace game {

std::vector<std::string> ExcludedThemesConfig::FilterExcludedThemes(const std::vector<std::string>& themeIds) const {
    std::vector<std::string> left;
    std::copy_if(themeIds.begin(), themeIds.end(), std::back_inserter(left),
                 [&](const std::string& id) { return !IsThemeExcluded(id); });
    return left;
}

std::string ForcedThemeConfig::TryGetForcedTheme(const std::string& songID, const std::string& currentThemeID) const {
    const auto forced = ForcedSongs.find(songID);
    const std::string theme = forced == ForcedSongs.end() ? "" : NormalThemeId(forced->second);
    return theme.empty() ? currentThemeID : theme;
}

}  // namespace game
