#include "game/sdk/SystemLanguage.h"

#include "engine/base/text/Text.h"
#include "engine/host/Device.h"

namespace game {
namespace {

constexpr SystemLanguage kLanguages[] = {
    {"af", "AF", "Afrikaans"},  {"ar", "AR", "Arabic"},     {"eu", "EU", "Basque"},    {"be", "BY", "Belarusian"},
    {"bg", "BG", "Bulgarian"},  {"ca", "CA", "Catalan"},    {"zh", "ZH", "Chinese"},   {"cs", "CS", "Czech"},
    {"da", "DA", "Danish"},     {"nl", "NL", "Dutch"},      {"en", "EN", "English"},   {"et", "ET", "Estonian"},
    {"fo", "FO", "Faroese"},    {"fi", "FI", "Finnish"},    {"fr", "FR", "French"},    {"de", "DE", "German"},
    {"el", "EL", "Greek"},      {"he", "IW", "Hebrew"},     {"hu", "HU", "Hungarian"}, {"is", "IS", "Icelandic"},
    {"id", "IN", "Indonesian"}, {"it", "IT", "Italian"},    {"ja", "JA", "Japanese"},  {"ko", "KO", "Korean"},
    {"lv", "LV", "Latvian"},    {"lt", "LT", "Lithuanian"}, {"no", "NO", "Norwegian"}, {"pl", "PL", "Polish"},
    {"pt", "PT", "Portuguese"}, {"ro", "RO", "Romanian"},   {"ru", "RU", "Russian"},   {"sr", "SH", "SerboCroatian"},
    {"sk", "SK", "Slovak"},     {"sl", "SL", "Slovenian"},  {"es", "ES", "Spanish"},   {"sv", "SV", "Swedish"},
    {"th", "TH", "Thai"},       {"tr", "TR", "Turkish"},    {"uk", "UK", "Ukrainian"}, {"vi", "VI", "Vietnamese"},
    {"nb", "NO", "Norwegian"},  {"nn", "NO", "Norwegian"},  // phones name one of its two written forms
};

// The language, then what follows it: script and region.
std::vector<std::string> Preferred() {
    const std::vector<std::string>& languages = engine::TheDevice().languages;
    std::vector<std::string> parts = engine::Split(engine::ToLower(languages.empty() ? "" : languages[0]), "-");
    if (parts.empty()) parts.emplace_back();
    return parts;
}

}  // namespace

SystemLanguage SystemLanguage::Current() {
    const std::vector<std::string> parts = Preferred();
    if (parts[0] == "zh" && parts.size() > 1) {
        const bool isSimplified = parts[1] == "hans" || parts[1] == "cn" || parts[1] == "sg";
        return {"zh", "EN", isSimplified ? "ChineseSimplified" : "ChineseTraditional"};
    }
    const SystemLanguage* known = std::ranges::find(kLanguages, parts[0], &SystemLanguage::tag);
    return known == std::end(kLanguages) ? SystemLanguage{"", "EN", "Unknown"} : *known;
}

std::string SystemLanguage::Locale() {
    const std::vector<std::string> parts = Preferred();
    return parts[0] + "-" + engine::ToUpper(parts.size() > 1 ? parts.back() : engine::TheDevice().country);
}

}  // namespace game
