#pragma once
#include "game/themes/TileSet.h"

namespace game {

// Holds one look of the tiles, for those who offer it. Unused in the game.
class TileSetData : public engine::Component {
public:
    engine::Ref<TileSet> tileSet;
    DESCRIBED(TileSetData, tileSet)
};

}  // namespace game
