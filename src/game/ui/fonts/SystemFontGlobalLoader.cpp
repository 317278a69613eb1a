/*
 * Picks font files of the device by the scripts that their names suggest, reads the families in
 * them and appends these to the fallbacks of a font. The first frame starts a scan, which chooses
 * on a worker, loads the chosen files one by one and stores their paths in the preferences.
 * TryLoadFromCache reads those paths back without a scan. ApplyFallbacksToFont only knows the
 * families loaded by then, so it has to come after one of the two.
 */
#include "game/ui/fonts/SystemFontGlobalLoader.h"

#include <filesystem>

#include "engine/base/text/Text.h"
#include "engine/draw/text/Fonts.h"
#include "engine/files/Preferences.h"
#include "engine/host/Device.h"
#include "engine/time/Workers.h"
#include "game/kit/utilities/Contains.h"

namespace game {
namespace {

// One bit each, so that a set of scripts fits into one number and what is missing can be masked
// out.
enum Script : unsigned {
    Arabic = 1,
    Thai = 2,
    Chinese = 4,
    Japanese = 8,
    Korean = 16,
    Latin = 32,
    Cyrillic = 64,
    Hindi = 128
};

constexpr const char *CACHE_KEY = "SystemFontCache_Paths", *CACHE_VERSION_KEY = "SystemFontCache_Version";
constexpr int CACHE_VERSION = 1;

// These and the keywords below are looked for anywhere in a lower-case name, so they must be in
// lower case themselves, with one space between them.
constexpr const char* kExcluded =
    "adlam ahom anatolian armenian avestan balinese bamum bassa batak bengali bhaiksuki brahmi buginese buhid canadian "
    "carian cham cherokee ethiopic georgian gujarati gurmukhi carrois";
constexpr std::pair<Script, const char*> kKeywords[] = {{Arabic, "arabic geeza"},
                                                        {Thai, "thai thonburi"},
                                                        {Chinese, "sc tc pingfang"},
                                                        {Japanese, "jp hiragino"},
                                                        {Korean, "kr applesdgothic"},
                                                        {Cyrillic, "cyrillic russian"},
                                                        {Hindi, "hindi devanagari nirmala kohinoor mangal"}};

// What a file of that name would add to the scripts that are there.
unsigned ScriptsOf(const std::string& name, unsigned present) {
    const auto hasAny = [lower = engine::ToLower(name)](const char* words) {
        return std::ranges::any_of(engine::Split(words, " "),
                                   [&](const std::string& word) { return lower.find(word) != lower.npos; });
    };
    // Comes first, so an excluded word wins over any keyword in the same name.
    if (hasAny(kExcluded)) return 0;
    // Has to come before the keywords: "NotoSansCJKjp-Regular" also contains "jp" and would
    // otherwise count for Japanese alone.
    if (hasAny("notosanscjk")) return (Chinese | Japanese | Korean) & ~present;
    for (const auto& [script, words] : kKeywords) {
        // A script that is already there is passed over, and the name may still match a later row;
        // the first match ends the search.
        if (!(present & script) && hasAny(words)) return script;
    }
    // Only these exact names bring Latin. When Cyrillic is there already, they add Latin alone.
    return name == "Roboto-Regular" || name == "Arial" ? (Latin | Cyrillic) & ~present : 0;
}

}  // namespace

std::vector<std::string> SystemFontGlobalLoader::Choose(const std::vector<std::string>& paths) {
    std::vector<std::string> chosen;
    unsigned present = 0;
    for (const std::string& path : paths) {
        // Each file is judged by what the ones before it have added, so the order of the paths
        // decides: a second Thai font adds nothing and is not chosen.
        const unsigned added = ScriptsOf(std::filesystem::path(path).stem(), present);
        if (added) chosen.push_back(path);
        present |= added;
    }
    return chosen;
}

engine::Task<> SystemFontGlobalLoader::Scan() {
    std::vector<std::string> paths = engine::TheDevice().FontFiles(), loaded;
    // Each file that cannot be read is struck from the paths and the choice is made anew, so
    // another can take over its scripts. Every further round has fewer paths, so this ends.
    for (bool isComplete = false; !isComplete;) {
        isComplete = true;
        const auto choose = [paths] { return Choose(paths); };
        const std::vector<std::string> chosen = co_await engine::TheWorkers().Run(choose);
        for (const std::string& path : chosen) {
            // A new choice names the files of earlier rounds again.
            if (Contains(loaded, path)) continue;
            if (!Load(path)) {  // another file may have its scripts
                std::erase(paths, path);
                isComplete = false;
                break;
            }
            loaded.push_back(path);
            co_await engine::NextFrame();
        }
    }
    // Without a single font the stored paths stay as they were.
    if (loaded.empty()) co_return;
    engine::ThePreferences().SetText(CACHE_KEY, engine::Join(loaded, "|"));
    engine::ThePreferences().SetInt(CACHE_VERSION_KEY, CACHE_VERSION);
    engine::ThePreferences().Save();
}

bool SystemFontGlobalLoader::Load(const std::string& path) {
    const std::string family = engine::Fonts::FamilyIn(path);
    // Several files may hold one family; it is listed once, yet each of them counts as loaded.
    if (!family.empty() && !Contains(_loadedSystemFonts, family)) _loadedSystemFonts.push_back(family);
    return !family.empty();
}

bool SystemFontGlobalLoader::TryLoadFromCache() {
    const engine::Preferences& stored = engine::ThePreferences();
    // Raise CACHE_VERSION when the stored form changes, and older entries are no longer read.
    if (stored.Int(CACHE_VERSION_KEY) != CACHE_VERSION) return false;
    for (const std::string& path : engine::Split(stored.Text(CACHE_KEY), "|", engine::EmptyParts::Drop)) {
        // A file may have gone from the device since the scan.
        if (std::filesystem::exists(path)) Load(path);
    }
    return !_loadedSystemFonts.empty();
}

void SystemFontGlobalLoader::ApplyFallbacksToFont(const std::string& font) {
    // The insertion stands last on purpose: a font that asks before any family is loaded is not
    // marked as done, and can still be served later.
    if (font.empty() || _loadedSystemFonts.empty() || !_appliedFontAssets.insert(font).second) return;
    std::vector<std::string> families = engine::Split(engine::TheFonts().WithFallback(font), ",");
    for (const std::string& family : _loadedSystemFonts) {
        if (!Contains(families, family)) families.push_back(family);
    }
    // The first entry of the list is left out, as it stands for the font itself and not for a
    // fallback.
    engine::TheFonts().SetFallback(font, engine::Join(std::span(families).subspan(1), ","));
}

}  // namespace game
