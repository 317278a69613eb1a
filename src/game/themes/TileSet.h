#pragma once
#include "engine/scene/Component.h"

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
    DESCRIBED(TileSet, tiles, tileStart, tileLose)
};

}  // namespace game
