/*
 * Finds the font names for a language code in any case; the first match wins, and without settings
 * the result is empty.
 */
#include "game/ui/fonts/SystemFontNameList.h"

#include "engine/base/text/Text.h"

namespace game {

// The span points into the settings, so it must not outlive them or a change to them.
std::span<const std::string> SystemFontNameList::GetFontNames(std::string_view languageCode) const {
    for (const LocalizationFontSetting& setting : settings) {
        if (engine::SameInAnyCase(setting.LanguageCode, languageCode)) return setting.FontNames;
    }
    return settings.empty() ? std::span<const std::string>() : settings.front().FontNames;
}

}  // namespace game
