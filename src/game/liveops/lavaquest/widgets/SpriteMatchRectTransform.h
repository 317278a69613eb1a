#pragma once
#include "game/liveops/lavaquest/widgets/SpriteFitRectTransform.h"

namespace game {

// Draws a sprite exactly as large as a box.
class SpriteMatchRectTransform : public SpriteFitRectTransform {
public:
    DESCRIBED(SpriteMatchRectTransform)

private:
    engine::Vec2 SizeIn(engine::Vec2 box, engine::Vec2 /*sprite*/) const override;
};

}  // namespace game
