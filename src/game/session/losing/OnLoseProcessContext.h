#pragma once
#include "engine/base/types/Ref.h"

namespace game {

class TileBase;

// A round was lost at a tile; the lowest one is the first that still wants to be hit, if there is any.
struct OnLoseContext {
    engine::Ref<TileBase> TileFailed, LowestTile;
};

// A lost round, for those who decide how it goes on.
struct OnLoseProcessContext {
    engine::Ref<TileBase> TileFail, LowestTile;
    bool CanContinue = false;
    std::string ReasonGameLose;
};

}  // namespace game
