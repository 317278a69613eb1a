#pragma once
#include "engine/base/math/Math.h"

namespace game {

// "#F80", "#FF8800", either with an alpha, or a name like "teal". What is no colour is left out.
std::vector<engine::Color> ReadHtmlColors(std::span<const std::string> texts);

// Colours of slides and held tiles, by name.
struct TileConfigItem {
    std::string type = "slider";
    std::vector<std::string> colors;
    bool repeat = false;  // along a slide, rather than going on with the last one
    std::string holdColor;

    std::vector<engine::Color> Colors() const { return ReadHtmlColors(colors); }
    engine::Color HoldColor() const;  // white when there is none
    DESCRIBED(TileConfigItem, type, colors, repeat, holdColor)
};

// How tiles look and how far they can be touched, as remote configuration says.
struct TileConfig {
    bool enable = false;  // the colours
    bool showLine = false;
    float tileSlideWidth = 1;
    float sliderOffsetX = 0.6f, sliderOffsetY = 0.2f;  // margins of a slide's touch area, in lanes
    float sliderPercentY = 0.125f;
    float sliderFill = 1.25f;  // by which a slide's filling runs ahead of the finger
    std::string currentSlider = "slider2";
    std::string currentHolder = "holder";
    std::vector<TileConfigItem> tiles;

    static TileConfig Current();
    const TileConfigItem* GetConfigItem(std::string_view type) const;
    const TileConfigItem* GetSliderConfig() const { return GetConfigItem(currentSlider); }
    const TileConfigItem* GetHolderConfig() const { return GetConfigItem(currentHolder); }
    DESCRIBED(TileConfig, enable, showLine, tileSlideWidth, sliderOffsetX, sliderOffsetY, sliderPercentY, sliderFill,
              currentSlider, currentHolder, tiles)
};

}  // namespace game
