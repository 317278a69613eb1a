#pragma once
#include "game/tiles/start/TileStart.h"

namespace game {

// Says itself where its idle effect stands, and gives it the picture of its word.
class TileStartCustom : public TileStart {
public:
    engine::Vec3 _startIdleFxLocalPosition{0};
    void InitIdleFx(EffectPlayer& effect) override;
    DESCRIBED(TileStartCustom, _startIdleFxLocalPosition)
};

}  // namespace game
