#include "game/themes/shop/ThemeUtils.h"

#include "engine/base/text/Text.h"

namespace game {

std::string ThemeUtils::GetMoodObjectName(std::string_view themeId) {
    if (themeId.empty()) return "";
    std::string name = "mood";
    bool beginsWord = true;
    for (const char letter : themeId) {
        const std::string_view one(&letter, 1);
        if (letter != '_') name += beginsWord ? engine::ToUpper(one) : engine::ToLower(one);
        beginsWord = letter == '_';
    }
    return name;
}

}  // namespace game
