#pragma once
#include "engine/scene/Component.h"

namespace game {

class SliceAnim;
class ThemeController;
class TileSet;

// Brings the look of a play. There is one theme so far, and it comes with the scene.
class CosmeticController : public engine::Component {
public:
    engine::Ref<ThemeController> defaultTheme;

    engine::Event<const std::string&> OnError;
    engine::Event<> OnProgress, OnFinish;
    engine::Event<SliceAnim&> OnLoadedSliceAnim;          // of a theme that has one
    float themeProgress = 0, themeSelectionProgress = 0;  // 0 to 1
    engine::Ref<ThemeController> dataTheme;               // the one that was applied

    void StartLoad(const std::string& themeID);
    bool IsThemeValid(const std::string& themeID) const;
    bool IsThemesReady() const { return themeProgress >= 1; }
    void ApplyTheme(const std::string& themeID);
    TileSet* GetTileSet() const;

    DESCRIBED(CosmeticController, defaultTheme)

private:
    engine::Routine Load();
    engine::Started loading_;
};

}  // namespace game
