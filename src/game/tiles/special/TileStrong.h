#pragma once
#include "game/tiles/short/TileShort.h"

namespace game {

// A short tile that is gone once it is hit.
class TileStrong : public TileShort {
public:
    void OnHitCompleted() override;
    DESCRIBED(TileStrong)
};

}  // namespace game
