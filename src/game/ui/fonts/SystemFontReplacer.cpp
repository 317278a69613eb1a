#include "game/ui/fonts/SystemFontReplacer.h"

#include <filesystem>

#include "engine/base/text/Pattern.h"
#include "engine/draw/text/Fonts.h"
#include "engine/host/Device.h"
#include "game/ui/LocalizationData.h"
#include "game/ui/fonts/SystemFontAnalytic.h"
#include "game/ui/fonts/SystemFontNameList.h"

namespace game {
namespace {

struct Replacer {
    engine::Ref<SystemFontNameList> names;
    std::set<std::string> fonts;  // of the game
    std::string languageCode, fallback;
    std::optional<std::vector<std::string>> osFontPaths;
};
engine::PerRun<Replacer> replacer;

struct Found {
    std::string family, reason;  // no family: why not
};

Found Find(const std::string& candidate, std::span<const std::string> installed) {
    if (const std::string file = SystemFontReplacer::FindFont(*replacer->osFontPaths, candidate, true); !file.empty()) {
        const std::string family = engine::Fonts::FamilyIn(file);
        return {family, family.empty() ? "No font could be made from the source font" : "Loaded via OS Path"};
    }
    const std::string family = SystemFontReplacer::FindFont(installed, candidate, false);
    return {family, family.empty() ? "Font not found on system paths or names" : "Loaded via OS Name"};
}

// Empty when the device has none of them.
std::string FindFirst(std::span<const std::string> candidates, const std::string& language) {
    const double began = engine::TheClock().real();
    if (!replacer->osFontPaths) replacer->osFontPaths = engine::TheDevice().FontFiles();
    const std::vector<std::string> installed = engine::Fonts::Installed();
    for (const std::string& candidate : candidates) {
        const Found found = Find(candidate, installed);
        SystemFontAnalytic::LogResult(language, candidate, !found.family.empty(), engine::TheClock().real() - began,
                                      found.reason);
        if (!found.family.empty()) return found.family;
    }
    return {};
}

}  // namespace

void SystemFontReplacer::SetFontNameAsset(engine::Ref<SystemFontNameList> list) { replacer->names = list; }

void SystemFontReplacer::UpdateFallbackFont() {
    const std::string language(LocalizationData::CurrentLanguageCode());
    if (!replacer->names || language.empty() || language == replacer->languageCode) return;
    const std::span<const std::string> candidates = replacer->names->GetFontNames(language);
    SystemFontAnalytic::LogStart(language, static_cast<int>(candidates.size()));
    if (candidates.empty()) {
        return SystemFontAnalytic::LogResult(language, "", false, 0, "Font name buffer is empty for this language");
    }
    const std::string family = FindFirst(candidates, language);
    if (family.empty()) return;
    replacer->languageCode = language;
    replacer->fallback = family;
    for (const std::string& font : replacer->fonts) engine::TheFonts().SetFallback(font, family);
}

void SystemFontReplacer::RegisterAndApplyFont(const std::string& baseFont) {
    if (baseFont.empty()) return;
    replacer->fonts.insert(baseFont);
    if (!replacer->fallback.empty()) engine::TheFonts().SetFallback(baseFont, replacer->fallback);
}

std::string SystemFontReplacer::FindFont(std::span<const std::string> items, const std::string& pattern, bool isPath) {
    const engine::Pattern part(engine::Pattern::Escape(pattern), engine::Pattern::Case::Any);
    std::optional<engine::Pattern> expression;
    try {
        expression.emplace(pattern, engine::Pattern::Case::Any);
    } catch (const std::exception&) {}  // a plain name need not be an expression
    for (const std::string& item : items) {
        const std::string name = isPath ? std::filesystem::path(item).stem().string() : item;
        if (part.IsIn(name) || (expression && expression->IsIn(name))) return item;
    }
    return {};
}

}  // namespace game
