#include "game/config/features/TileFeatures.h"

#include "game/config/features/ThemeId.h"

namespace game {

bool SpamNoteConfig::IsSpecialThemeSong(std::string_view actionPhaseTheme) const {
    static const std::vector<std::string> special = {"XMAS", "XMAS2", "XMAS3", "THEME_05", "THEME_052", "THEME_053"};
    return ContainsTheme(special, actionPhaseTheme);
}

}  // namespace game
