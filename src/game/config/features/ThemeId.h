#pragma once
#include "engine/base/Prelude.h"

namespace game {

// Ids of themes are compared without surrounding spaces, in capitals.
std::string NormalThemeId(std::string_view themeId);
bool ContainsTheme(const std::vector<std::string>& themeIds, std::string_view themeId);

}  // namespace game
