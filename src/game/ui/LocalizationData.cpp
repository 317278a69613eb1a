#include "game/ui/LocalizationData.h"

#include "engine/base/json/Json.h"
#include "engine/files/Preferences.h"
#include "engine/files/Resources.h"
#include "engine/host/Device.h"
#include "game/config/app/GameConst.h"
#include "game/kit/bus/MessageBus.h"

namespace game {
namespace {

struct Language {
    std::string_view code, name;  // the device's codes begin like these
};
constexpr Language kLanguages[] = {
    {"en", "English"},    {"fr", "French"},     {"de", "German"},
    {"es", "Spanish"},    {"pt", "Portuguese"}, {"ja", "Japanese"},
    {"ru", "Russian"},    {"ko", "Korean"},     {"it", "Italian"},
    {"id", "Indonesian"}, {"tr", "Turkish"},    {"zh-TW", "Chinese (Traditional)"},
    {"ar", "Arabic"},     {"hi", "Hindi"},      {"zh", "Chinese (Simplified)"},
    {"vi", "Vietnamese"}, {"th", "Thai"},
};

using Table = std::map<std::string, std::string, std::less<>>;
Table Read(std::string_view code) {
    Table all;
    for (const std::string& file : engine::TheResources().Files("texts/" + std::string(code))) {
        std::map<std::string, std::string> texts;
        const engine::Problems problems = engine::ReadJson(engine::TypeFor<decltype(texts)>::Get(), &texts,
                                                           engine::TheResources().Read(file).value_or(""));
        if (!problems.empty()) engine::LogError(file + ": " + engine::ToText(problems));
        all.merge(texts);
    }
    return all;
}

struct Texts {
    Table english = Read("en"), own;
    std::string language;
    std::string_view code;
    engine::Event<> onLocalize;
    std::set<std::string, std::less<>> missed;  // each is logged once

    Texts() {
        const auto byName = Find(&Language::name, engine::ThePreferences().Text(GameConst::CACHE_LANGUAGE));
        Choose(byName ? *byName : OfDevice());
    }
    void Choose(const Language& chosen) {
        language = chosen.name;
        code = chosen.code;
        own = code == "en" ? Table() : Read(code);
    }
    static const Language* Find(std::string_view Language::* what, std::string_view value) {
        const auto found = std::ranges::find(kLanguages, value, what);
        return found == std::end(kLanguages) ? nullptr : found;
    }
    static const Language& OfDevice() {
        for (const std::string& wanted : engine::TheDevice().languages) {
            for (const Language& one : kLanguages) {
                if (wanted.starts_with(one.code)) return one;
            }
        }
        return kLanguages[0];
    }
};
engine::PerRun<Texts> texts;

}  // namespace

std::string LocalizationData::Get(std::string_view key, std::string_view fallback) {
    for (const Table* table : {&texts->own, &texts->english}) {
        if (const auto found = table->find(key); found != table->end()) return found->second;
    }
    if (!fallback.empty() || key.empty()) return std::string(fallback);
    if (texts->missed.emplace(key).second) engine::LogError("there is no text " + std::string(key));
    return std::string(key);
}

bool LocalizationData::Has(std::string_view key) { return texts->own.contains(key) || texts->english.contains(key); }

std::string LocalizationData::Fill(std::string_view key, std::initializer_list<Placeholder> placeholders,
                                   std::string_view fallback) {
    const std::string pattern = Get(key, fallback);
    std::string filled;
    for (std::string_view rest = pattern; !rest.empty();) {
        const auto here = std::ranges::find_if(
            placeholders, [&](const Placeholder& p) { return !p.mark.empty() && rest.starts_with(p.mark); });
        const bool isMark = here != placeholders.end();
        filled += isMark ? here->value.Text() : std::string(1, rest.front());
        rest.remove_prefix(isMark ? here->mark.size() : 1);
    }
    return filled;
}

std::vector<std::string> LocalizationData::LanguagesWithTexts() {
    std::vector<std::string> names;
    for (const Language& one : kLanguages) {
        if (!engine::TheResources().Files("texts/" + std::string(one.code)).empty()) names.emplace_back(one.name);
    }
    return names;
}

const std::string& LocalizationData::CurrentLanguage() { return texts->language; }
std::string_view LocalizationData::CurrentLanguageCode() { return texts->code; }
engine::Event<>& LocalizationData::OnLocalize() { return texts->onLocalize; }

void LocalizationData::SetLanguage(std::string_view name) {
    const Language* chosen = Texts::Find(&Language::name, name);
    if (!chosen || name == texts->language) return;
    texts->Choose(*chosen);
    engine::ThePreferences().SetText(GameConst::CACHE_LANGUAGE, texts->language);
    texts->onLocalize();
    MessageBus::Announce({MessageBusType::LanguageChanged, {}});
}

}  // namespace game
