#pragma once
#include "engine/draw/SpriteRenderer.h"
#include "game/themes/variants/ThemeStageNew.h"

namespace game {

// A stage with a dancer; each mood shows her in another picture.
class ThemeGirl : public ThemeStageNew {
public:
    Sprites modeChangeGirls;  // by background
    engine::Ref<engine::SpriteRenderer> girlSprite;
    void ChangeBgMainSprite(int idx) override;
    DESCRIBED(ThemeGirl, modeChangeGirls, girlSprite)
};

}  // namespace game
