#pragma once
#include "engine/scene/Component.h"
#include "game/config/remote/MenuSettings.h"

namespace engine {
class Sprite;
}

namespace game {

class TileBase;
class TileStart;

// The tiles of a theme.
class TileSet : public engine::Component {
public:
    std::vector<engine::Ref<TileBase>> tiles;  // a template for each kind of tile
    engine::Ref<TileStart> tileStart;          // the template of the start tile
    engine::Ref<engine::Sprite> tileLose;      // marks where a play was lost
    engine::Ref<engine::Sprite> icon;          // stands for the theme in lists
    SelectionThemeV2Data selectionThemeV2Data;
    DESCRIBED(TileSet, tiles, tileStart, tileLose, icon, selectionThemeV2Data)
};

}  // namespace game
