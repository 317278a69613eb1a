#pragma once
#include "engine/base/types/Type.h"

namespace game {

// A look that developers try out while the game runs; it comes with the message CreativeThemeChange.
struct CreativeThemeChangeEventData {
    std::vector<std::string> sliderTileColor;  // as in HTML
    DESCRIBED(CreativeThemeChangeEventData, sliderTileColor)
};

}  // namespace game
