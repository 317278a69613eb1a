#pragma once
#include "engine/base/Ref.h"

namespace game {

class TileBase;

// How a play was lost, and whether it may go on.
struct OnLoseProcessContext {
    engine::Ref<TileBase> TileFail, LowestTile;
    bool CanContinue = false;
    std::string ReasonGameLose;
};

}  // namespace game
