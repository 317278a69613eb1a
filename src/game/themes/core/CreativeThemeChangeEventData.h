#pragma once
#include "engine/base/types/Type.h"

namespace engine {
class Sprite;
}

namespace game {

// A look that developers try out while the game runs; it comes with the message CreativeThemeChange.
struct CreativeThemeChangeEventData {
    std::vector<std::string> sliderTileColor;  // as in HTML
    engine::Ref<engine::Sprite> background_0 = {}, background_1 = {}, background_2 = {}, background_3 = {},
                                background_4 = {};
    engine::Ref<engine::Sprite> tileShortSprite = {}, tileLongSprite = {}, tileLongHoldEffectSprite = {},
                                tileStartSprite = {};
    bool enableChorusMoodChange = true, enableMoodChangeTransitionFX = true;
    DESCRIBED(CreativeThemeChangeEventData, sliderTileColor, background_0, background_1, background_2, background_3,
              background_4, enableChorusMoodChange, enableMoodChangeTransitionFX, tileShortSprite, tileLongSprite,
              tileLongHoldEffectSprite, tileStartSprite)
};

}  // namespace game
