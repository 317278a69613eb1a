#pragma once
#include "engine/draw/SpriteRenderer.h"
#include "game/tiles/long/TileLongDefault.h"

namespace game {

// A long tile whose hit box lies on its scaled head, and up whose middle a line runs.
class TileLongCircular : public TileLongDefault {
public:
    engine::Ref<engine::SpriteRenderer> middleLineSprite;
    void SetBoxSize(float sizeX, float sizeY, float offsetY) override;
    DESCRIBED(TileLongCircular, middleLineSprite)
};

}  // namespace game
