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
    std::vector<engine::Ref<TileBase>> tiles;  // templates, one a kind
    engine::Ref<TileStart> tileStart;          // likewise
    engine::Ref<engine::Sprite> tileLose;      // marks where a play was lost
    engine::Ref<engine::Sprite> icon;          // in lists
    SelectionThemeV2Data selectionThemeV2Data;
    DESCRIBED(TileSet, tiles, tileStart, tileLose, icon, selectionThemeV2Data)
};

}  // namespace game
