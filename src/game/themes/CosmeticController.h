#pragma once
#include "engine/scene/Component.h"

namespace game {

class TileSet;

// Brings the look of a play. The default theme comes with the scene.
class CosmeticController : public engine::Component {
public:
    engine::Event<const std::string&> OnError;
    engine::Event<> OnProgress, OnFinish;
    float themeProgress = 0;  // 0 to 1
    engine::Ref<TileSet> tileSet;

    void StartLoad(const std::string& themeID);
    bool IsThemeValid(const std::string& themeID) const;
    bool IsThemesReady() const { return themeProgress >= 1; }
    TileSet* GetTileSet() const { return tileSet.Get(); }

    DESCRIBED(CosmeticController, tileSet)

private:
    engine::Routine Load();
    engine::Started loading_;
};

}  // namespace game
