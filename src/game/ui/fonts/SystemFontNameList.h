#pragma once
#include "engine/scene/Asset.h"

namespace game {

struct LocalizationFontSetting {
    std::string LanguageCode;
    std::vector<std::string> FontNames;  // the best first: parts of names of files or fonts, or patterns for them
    DESCRIBED(LocalizationFontSetting, LanguageCode, FontNames)
};

// Which fonts of the device may help out in which language.
class SystemFontNameList : public engine::Asset {
public:
    std::vector<LocalizationFontSetting> settings;  // the first also serves languages that have none

    std::span<const std::string> GetFontNames(std::string_view languageCode) const;
    DESCRIBED(SystemFontNameList, settings)
};

}  // namespace game
