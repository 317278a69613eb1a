#pragma once
#include "engine/scene/Asset.h"
#include "game/safemode/kit/effects/LaneShooterNotes.h"

namespace engine {
class Sprite;
}

namespace game::safemode {

// What a block of the lane-shooter looks like, and how much it bears. Unused in the game.
class BlockData final : public engine::Asset {
public:
    TypeBlock typeBlock = TypeBlock::Red;
    engine::Ref<engine::Sprite> sprite;
    int Hp = 0;
    DESCRIBED(BlockData, typeBlock, sprite, Hp)
};

}  // namespace game::safemode
