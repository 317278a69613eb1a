#pragma once
#include "game/kit/singletons/SceneSingleton.h"

namespace game {

// Finds one font of the device for each script that the game's own fonts lack, a file a frame. Unused in the game.
class SystemFontGlobalLoader : public MonoSingleton<SystemFontGlobalLoader> {
public:
    const std::vector<std::string>& LoadedSystemFonts() const { return _loadedSystemFonts; }  // their families
    void ApplyFallbacksToFont(const std::string& font);  // after those that it has; once

    // Loads what the last scan chose, without another one; false when nothing came of it.
    bool TryLoadFromCache();

    // The files that a scan would load, in their order, as long as all can be read.
    static std::vector<std::string> Choose(const std::vector<std::string>& paths);
    DESCRIBED(SystemFontGlobalLoader)

private:
    void OnFirstFrame() override { Scan(); }
    engine::Task<> Scan();
    bool Load(const std::string& path);  // false: it holds no font

    std::vector<std::string> _loadedSystemFonts;
    std::set<std::string> _appliedFontAssets;
};

}  // namespace game
