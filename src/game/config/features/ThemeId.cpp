#include "game/config/features/ThemeId.h"

namespace game {

std::string NormalThemeId(std::string_view themeId) {
    constexpr std::string_view kSpaces = " \t\r\n\f\v";
    const std::size_t begin = themeId.find_first_not_of(kSpaces);
    if (begin == themeId.npos) return {};
    std::string id(themeId.substr(begin, themeId.find_last_not_of(kSpaces) + 1 - begin));
    for (char& c : id) c = c >= 'a' && c <= 'z' ? static_cast<char>(c - 'a' + 'A') : c;
    return id;
}

bool ContainsTheme(const std::vector<std::string>& themeIds, std::string_view themeId) {
    const std::string wanted = NormalThemeId(themeId);
    return !wanted.empty() && std::any_of(themeIds.begin(), themeIds.end(),
                                          [&](const std::string& one) { return NormalThemeId(one) == wanted; });
}

}  // namespace game
