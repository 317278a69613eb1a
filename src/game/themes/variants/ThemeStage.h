#pragma once
// Themes that light up or dance when tiles are hit.
#include "engine/draw/SpriteRenderer.h"
#include "engine/motion/Tween.h"
#include "game/gameplay/tiles/TileBase.h"
#include "game/themes/variants/ReactingTheme.h"
#include "game/themes/variants/ThemeGirl.h"

namespace game {

// A stage light that swells with every tap.
class ThemeStage : public ReactingTheme {
public:
    engine::Ref<engine::SpriteRenderer> stageLight;
    Sprites modeChangeStageLights;  // by background
    void ChangeBgMainSprite(int idx) override;
    DESCRIBED(ThemeStage, stageLight, modeChangeStageLights)

protected:
    void OnTileHitStart(TileBase& tile, engine::Vec3 position) override;

private:
    engine::Tween blink_;
};

class ThemeCircular : public ThemeGirl {
    DESCRIBED(ThemeCircular)
};

}  // namespace game
