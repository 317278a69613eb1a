/*
 * Pairs each gradient with its colours by mood number, for a handler that recolours them when the
 * mood changes.
 */
#pragma once
// Pieces of a theme's tiles that change with the mood.
#include "engine/base/math/Math.h"
#include "game/themes/tiles/TileVisualOnMoodChangeHandler.h"

namespace game {

class SpriteGradient;

struct MoodColorPair {
    engine::Color top, bottom;
    DESCRIBED(MoodColorPair, top, bottom)
};

struct GradientMoodMapping {
    engine::Ref<game::SpriteGradient> SpriteGradient;
    std::map<int, MoodColorPair> MoodToColors;
    DESCRIBED(GradientMoodMapping, SpriteGradient, MoodToColors)
};

class TileGradientOnMoodChangeHandler : public TileMoodHandler {
public:
    // Applied in order: if two entries name the same gradient and both know the mood, the later
    // one wins.
    std::vector<GradientMoodMapping> _gradientMoodMappings;
    DESCRIBED(TileGradientOnMoodChangeHandler, _gradientMoodMappings)

protected:
    void OnCreated() override;
    void Apply(int mood) const override;
};

}  // namespace game
