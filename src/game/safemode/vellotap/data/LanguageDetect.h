#pragma once
#include <algorithm>
#include <string_view>

namespace game::vellotap {

struct LanguageDetect {
    // Whether a text has any letter beyond plain English ones.
    static bool IsSpecialLanguage(std::string_view text) {
        return std::ranges::any_of(text, [](char c) { return static_cast<unsigned char>(c) > 127; });
    }
};

}  // namespace game::vellotap
