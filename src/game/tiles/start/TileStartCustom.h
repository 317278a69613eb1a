#pragma once
#include "game/tiles/start/TileStart.h"

namespace game {

// A start tile whose template places its idle effect, and which gives that effect the picture of its word.
class TileStartCustom : public TileStart {
public:
    engine::Vec3 _startIdleFxLocalPosition{0};
    void InitIdleFx(EffectPlayer& effect) override;
    DESCRIBED(TileStartCustom, _startIdleFxLocalPosition)
};

}  // namespace game
