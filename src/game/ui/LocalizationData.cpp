#include "game/ui/LocalizationData.h"

#include "engine/base/Json.h"
#include "engine/files/Preferences.h"
#include "engine/files/Resources.h"
#include "engine/host/Device.h"
#include "game/app/GameConst.h"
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
    std::map<std::string, std::string> texts;
    const auto file = engine::TheResources().Read("texts/" + std::string(code), ".json");
    if (file) engine::ReadJson(engine::TypeFor<decltype(texts)>::Get(), &texts, *file);
    return {texts.begin(), texts.end()};
}

struct Texts {
    Table english = Read("en"), own;
    std::string language;
    std::string_view code;
    engine::Event<> onLocalize;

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
    return std::string(fallback.empty() ? key : fallback);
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
