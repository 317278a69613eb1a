/*
 * Asks fontconfig for the families of installed fonts and of single files, and remembers which
 * fallback belongs to which font. Add and SetFallback raise life_ when something has changed, so
 * that whoever compares it knows when a text has to be laid out anew.
 */
#include "engine/draw/text/Fonts.h"

#include <fontconfig/fontconfig.h>

#include "engine/base/PerRun.h"

namespace engine {
namespace {

PerRun<Fonts> fonts;

std::string FamilyOf(const FcPattern* font) {
    FcChar8* family = nullptr;
    const bool has = font && FcPatternGetString(font, FC_FAMILY, 0, &family) == FcResultMatch;
    // The name belongs to the pattern, so it is copied into a string before the pattern can go.
    return has ? reinterpret_cast<const char*>(family) : "";
}

}  // namespace

Fonts& TheFonts() { return *fonts; }

std::vector<std::string> Fonts::Installed() {
    const FcFontSet* all = FcConfigGetFonts(nullptr, FcSetSystem);
    std::set<std::string> families;
    for (int i = 0; all && i < all->nfont; ++i) families.insert(FamilyOf(all->fonts[i]));
    return {families.begin(), families.end()};
}

std::string Fonts::FamilyIn(const std::string& file) {
    const FcFontSet* all = FcConfigGetFonts(nullptr, FcSetSystem);
    for (int i = 0; all && i < all->nfont; ++i) {  // to read a large one takes 10 ms
        FcChar8* known = nullptr;
        const bool has = FcPatternGetString(all->fonts[i], FC_FILE, 0, &known) == FcResultMatch;
        // Paths are compared letter by letter; the same file under another spelling is read below
        // instead.
        if (has && file == reinterpret_cast<const char*>(known)) return FamilyOf(all->fonts[i]);
    }
    int faces = 0;
    // Only the first face of the file is asked, and the pattern is ours to destroy.
    FcPattern* font = FcFreeTypeQuery(reinterpret_cast<const FcChar8*>(file.c_str()), 0, nullptr, &faces);
    std::string family = FamilyOf(font);
    if (font) FcPatternDestroy(font);
    return family;
}

std::string Fonts::Add(const std::string& file) {
    if (!FcConfigAppFontAddFile(nullptr, reinterpret_cast<const FcChar8*>(file.c_str()))) return "";
    ++life_;
    ++added_;
    return FamilyIn(file);
}

void Fonts::SetFallback(const std::string& font, const std::string& fallback) {
    // A new entry starts out empty, so the first real fallback counts as a change, while setting
    // the same one again does not.
    if (std::exchange(fallbacks_[font], fallback) != fallback) ++life_;
}

std::string Fonts::WithFallback(const std::string& font) const {
    const auto found = fallbacks_.find(font);
    return found == fallbacks_.end() ? font : font + "," + found->second;
}

}  // namespace engine
