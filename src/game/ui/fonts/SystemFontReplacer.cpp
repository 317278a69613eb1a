/*
 * Finds the first wanted name that the device can serve for the current language, and makes its
 * family the fallback of every registered font. ListFonts does the slow listing and searching on a
 * worker and leaves the results in the shared state, where UpdateFallbackFont picks them up. Fonts
 * may register at any time: those that came before get the fallback from the update, later ones as
 * they register.
 */
#include "game/ui/fonts/SystemFontReplacer.h"

#include <filesystem>

#include "engine/base/text/Pattern.h"
#include "engine/draw/text/Fonts.h"
#include "engine/host/Device.h"
#include "engine/time/Workers.h"
#include "game/ui/LocalizationData.h"
#include "game/ui/fonts/SystemFontAnalytic.h"
#include "game/ui/fonts/SystemFontNameList.h"

namespace game {
namespace {

struct Found {
    std::string family, reason;  // the reason is why no family was found
};

// Takes the lists of the device's fonts once, when it is made, and remembers the outcome for each
// candidate, misses included. It can be filled on a worker and then moved as a whole.
class DeviceFonts {
public:
    // The reference stays good while further candidates are added, as a map does not move its
    // entries.
    const Found& Find(const std::string& candidate) {
        const auto [found, isNew] = found_.try_emplace(candidate);
        if (isNew) found->second = Search(candidate);
        return found->second;
    }

private:
    Found Search(const std::string& candidate) const {
        // Files go first. A file that matches settles the matter, even when no family can be read
        // from it; the installed names are asked only when no file matches.
        if (const std::string file = SystemFontReplacer::FindFont(paths_, candidate, true); !file.empty()) {
            const std::string family = engine::Fonts::FamilyIn(file);
            return {family, family.empty() ? "No font could be made from the source font" : "Loaded via OS Path"};
        }
        const std::string family = SystemFontReplacer::FindFont(families_, candidate, false);
        return {family, family.empty() ? "Font not found on system paths or names" : "Loaded via OS Name"};
    }
    std::vector<std::string> paths_ = engine::TheDevice().FontFiles(), families_ = engine::Fonts::Installed();
    std::map<std::string, Found> found_;
};

struct Replacer {
    engine::Ref<SystemFontNameList> names;
    std::set<std::string> fonts;  // the game's fonts, which get the fallback
    std::string languageCode, fallback;
    // Empty until ListFonts has finished or FindFirst needs it.
    std::optional<DeviceFonts> installed;
};
engine::PerRun<Replacer> replacer;

// Empty when the device has none of them.
std::string FindFirst(std::span<const std::string> candidates, const std::string& language) {
    // Taken before the lists, so their cost counts when they are made here. Each result reports
    // the time since this point, not that of its own candidate.
    const double began = engine::TheClock().real();
    if (!replacer->installed) replacer->installed.emplace();
    for (const std::string& candidate : candidates) {
        const Found& found = replacer->installed->Find(candidate);
        SystemFontAnalytic::LogResult(language, candidate, !found.family.empty(), engine::TheClock().real() - began,
                                      found.reason);
        // The first hit ends the search, so later candidates are neither tried nor logged.
        if (!found.family.empty()) return found.family;
    }
    return {};
}

}  // namespace

void SystemFontReplacer::SetFontNameAsset(engine::Ref<SystemFontNameList> list) { replacer->names = list; }

engine::Task<> SystemFontReplacer::ListFonts(engine::Ref<SystemFontNameList> wanted) {
    engine::TheDevice();  // made here, as a worker must not make a per-run singleton
    // The names and the language are read before the worker starts, and it gets copies: a span
    // into the asset could change under it.
    std::vector<std::string> candidates;
    if (wanted) {
        const auto names = wanted->GetFontNames(std::string(LocalizationData::CurrentLanguageCode()));
        candidates.assign(names.begin(), names.end());
    }
    auto installed = co_await engine::TheWorkers().Run([candidates] {
        DeviceFonts fonts;
        for (const std::string& candidate : candidates) {
            // Stops where FindFirst will stop, so that for the same language its searches are
            // already answered.
            if (!fonts.Find(candidate).family.empty()) break;
        }
        return fonts;
    });
    replacer->installed = std::move(installed);
}

void SystemFontReplacer::UpdateFallbackFont() {
    const std::string language(LocalizationData::CurrentLanguageCode());
    // Nothing to do while the language is the one last served. Its code is stored only after a
    // hit, so a language without a font is searched for again at the next call.
    if (!replacer->names || language.empty() || language == replacer->languageCode) return;
    const std::span<const std::string> candidates = replacer->names->GetFontNames(language);
    SystemFontAnalytic::LogStart(language, static_cast<int>(candidates.size()));
    if (candidates.empty()) {
        return SystemFontAnalytic::LogResult(language, "", false, 0, "Font name buffer is empty for this language");
    }
    const std::string family = FindFirst(candidates, language);
    if (family.empty()) return;
    // Reached only with a family in hand; until then the former language and its fallback stay in
    // force together.
    replacer->languageCode = language;
    replacer->fallback = family;
    for (const std::string& font : replacer->fonts) engine::TheFonts().SetFallback(font, family);
}

void SystemFontReplacer::RegisterAndApplyFont(const std::string& baseFont) {
    if (baseFont.empty()) return;
    // Remembered even when there is no fallback yet, so the next successful update reaches this
    // font too.
    replacer->fonts.insert(baseFont);
    if (!replacer->fallback.empty()) engine::TheFonts().SetFallback(baseFont, replacer->fallback);
}

std::string SystemFontReplacer::FindFont(std::span<const std::string> items, const std::string& pattern, bool isPath) {
    // The pattern is tried both as plain text and as an expression. "Noto.*JP" finds
    // "NotoSansJP-Regular" only as an expression, while "Font(1" is no valid expression and is
    // found as text.
    const engine::Pattern part(engine::Pattern::Escape(pattern), engine::Pattern::Case::Any);
    std::optional<engine::Pattern> expression;
    try {
        expression.emplace(pattern, engine::Pattern::Case::Any);
    } catch (const std::exception&) {}  // a plain name need not be an expression
    // The order of the items decides, not how well a name matches.
    for (const std::string& item : items) {
        const std::string name = isPath ? std::filesystem::path(item).stem().string() : item;
        if (part.IsIn(name) || (expression && expression->IsIn(name))) return item;
    }
    return {};
}

}  // namespace game
