#include "game/ui/LocalizationData.h"

#include "engine/base/json/Json.h"
#include "engine/base/text/NumberMarks.h"
#include "engine/files/Preferences.h"
#include "engine/files/Resources.h"
#include "engine/host/Device.h"
#include "game/config/app/GameConst.h"
#include "game/kit/bus/MessageBus.h"
#include "game/ui/TestTexts.h"

namespace game {
namespace {

struct Language {
    std::string_view code, name;     // the device's codes begin like these
    engine::NumberMarks marks = {};  // English ones, too, for a language that has no texts yet
};
constexpr Language kLanguages[] = {
    {"en", "English"},    {"fr", "French"},     {"de", "German", {'.', ',', " %"}},
    {"es", "Spanish"},    {"pt", "Portuguese"}, {"ja", "Japanese"},
    {"ru", "Russian"},    {"ko", "Korean"},     {"it", "Italian"},
    {"id", "Indonesian"}, {"tr", "Turkish"},    {"zh-TW", "Chinese (Traditional)"},
    {"ar", "Arabic"},     {"hi", "Hindi"},      {"zh", "Chinese (Simplified)"},
    {"vi", "Vietnamese"}, {"th", "Thai"},
};

bool HasTexts(const Language& one) { return !engine::TheResources().Files("texts/" + std::string(one.code)).empty(); }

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

// The cells of a table with commas. One in quotes may hold commas, breaks, and quotes written twice.
std::vector<std::vector<std::string>> Cells(std::string_view csv) {
    std::vector<std::vector<std::string>> lines{{""}};
    bool isQuoted = false;
    for (std::size_t i = 0; i < csv.size(); ++i) {
        const char c = csv[i];
        std::string& cell = lines.back().back();
        if (c == '"' && isQuoted && csv.substr(i + 1).starts_with('"')) cell += csv[++i];
        else if (c == '"') isQuoted = !isQuoted;
        else if (isQuoted) cell += c;
        else if (c == ',') lines.back().emplace_back();
        else if (c == '\n') lines.push_back({""});
        else if (c != '\r') cell += c;
    }
    return lines;
}

struct Texts {
    Table english = Read("en"), own;
    std::map<std::string, Table, std::less<>>
        loaded;  // test texts by language; unless empty, they replace the game's own
    std::string language;
    std::string_view code;
    engine::Event<> onLocalize;
    std::set<std::string, std::less<>> missed;  // keys without a text, so that each is logged only once

    Texts() {
        // Only a language with texts can have been chosen.
        const auto chosen = Find(&Language::name, engine::ThePreferences().Text(GameConst::CACHE_LANGUAGE));
        Choose(chosen && HasTexts(*chosen) ? *chosen : OfDevice());
    }
    void Choose(const Language& chosen) {
        language = chosen.name;
        code = chosen.code;
        engine::TheNumberMarks() = chosen.marks;
        if (code == "en") own.clear();
        else if (loaded.empty()) own = Read(code);
        else own = loaded[language];
    }
    static const Language* Find(std::string_view Language::* what, std::string_view value) {
        const auto found = std::ranges::find(kLanguages, value, what);
        return found == std::end(kLanguages) ? nullptr : found;
    }
    // The first of the player's languages that has texts; if none has, the first that is known.
    static const Language& OfDevice() {
        const Language* known = nullptr;
        for (const std::string& wanted : engine::TheDevice().languages) {
            for (const Language& one : kLanguages) {
                if (!wanted.starts_with(one.code)) continue;
                if (HasTexts(one)) return one;
                if (!known) known = &one;
            }
        }
        return known ? *known : kLanguages[0];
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
        const bool has = texts->loaded.empty() ? HasTexts(one) : texts->loaded.contains(one.name);
        if (has) names.emplace_back(one.name);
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
    MessageBus::Announce({MessageBusType::LanguageChanged, texts->language});
}

std::vector<std::string> LocalizationData::Keys() {
    std::set<std::string> keys;
    for (const Table* table : {&texts->own, &texts->english}) {
        for (const auto& [key, text] : *table) keys.insert(key);
    }
    return {keys.begin(), keys.end()};
}

bool LocalizationData::LoadCSV(std::string_view table) {
    const std::vector<std::vector<std::string>> lines = Cells(table);
    const std::vector<std::string>& names = lines[0];
    std::map<std::string, Table, std::less<>> loaded;
    for (std::size_t column = 1; column < names.size(); ++column) {
        if (!Texts::Find(&Language::name, names[column])) continue;
        for (const std::vector<std::string>& line : std::span(lines).subspan(1)) {
            const bool has = !line[0].empty() && column < line.size() && !line[column].empty();
            if (has) loaded[names[column]].insert_or_assign(line[0], line[column]);
        }
    }
    if (names[0] != "KEY" || !loaded.contains("English")) return false;
    texts->english = loaded["English"];
    texts->loaded = std::move(loaded);
    texts->missed.clear();
    texts->Choose(*Texts::Find(&Language::name, texts->language));
    texts->onLocalize();
    return true;
}

}  // namespace game
