#pragma once
#include "engine/base/text/Text.h"

namespace game {

// Unused in the game.
struct GameUtils {
    // Asterisks for the first three tenths of a text, at least three, and then the rest: enough to know it by.
    static std::string ToStringHide(std::string_view text) {
        const std::size_t length = engine::TextLength(text);
        const auto hidden = std::max<std::size_t>(3, static_cast<std::size_t>(0.3f * static_cast<float>(length)));
        return length > hidden ? std::string(hidden, '*') + engine::TextPart(text, hidden) : "***";
    }
};

}  // namespace game
