#pragma once
#include "engine/base/types/Ref.h"
#include "engine/time/Task.h"

namespace game {

class SystemFontNameList;

// Gives the game's fonts one fallback from the device, chosen for the player's language: signs that Japanese and
// Chinese share, say, are then drawn as the player knows them.
struct SystemFontReplacer {
    static void SetFontNameAsset(engine::Ref<SystemFontNameList> list);
    // A worker lists those of the device and finds the ones that are wanted; otherwise the first update does it.
    static engine::Task<> ListFonts(engine::Ref<SystemFontNameList> wanted);
    static void UpdateFallbackFont();  // a language for which the device has none keeps the one before
    static void RegisterAndApplyFont(const std::string& baseFont);

    // The first item that holds the pattern or is matched by it, in any case; of paths only the bare name counts.
    static std::string FindFont(std::span<const std::string> items, const std::string& pattern, bool isPath);
};

}  // namespace game
