#include "game/config/features/ThemeId.h"

#include "engine/base/text/Text.h"

namespace game {

std::string NormalThemeId(std::string_view themeId) { return engine::ToUpper(engine::Trim(themeId)); }

bool ContainsTheme(const std::vector<std::string>& themeIds, std::string_view themeId) {
    const std::string wanted = NormalThemeId(themeId);
    return !wanted.empty() && std::any_of(themeIds.begin(), themeIds.end(),
                                          [&](const std::string& one) { return NormalThemeId(one) == wanted; });
}

}  // namespace game
