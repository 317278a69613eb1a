#include "game/config/features/TileFeatures.h"

#include "game/config/features/ThemeId.h"

namespace game {

bool SpamNoteConfig::IsSpecialThemeSong(std::string_view actionPhaseTheme) const {
    static const std::vector<std::string> special = {"AURORA", "AURORA2", "AURORA3", "NEON", "NEON2", "NEON3"};
    return ContainsTheme(special, actionPhaseTheme);
}

}  // namespace game
