#pragma once
#include "engine/scene/Component.h"
#include "game/themes/TileSet.h"

namespace game {

// One look of the play.
class ThemeController : public engine::Component {
public:
    engine::Ref<TileSet> tileSet;
    TileSet* GetTileSet() const { return tileSet.Get(); }
    DESCRIBED(ThemeController, tileSet)
};

}  // namespace game
