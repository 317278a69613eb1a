/*
 * Turns an enumeration value into one effect of the layer, and switches the layer's own object on
 * or off to match.
 */
#include "game/effects/moods/ProgressiveMoodVFXLayer.h"

#include "game/effects/Showing.h"

namespace game {

void ProgressiveMoodVFXLayer::TryPlaying(int enumIndex) const {
    const int count = static_cast<int>(_layerEffects.size());
    // With three effects, 2 gives index 0 and 9 is cut to index 2.
    if (enumIndex < 1) Owner().SetActive(false);
    else ActivateAtIndex(enumIndex == 1 ? EffectChance().Int(0, count) : std::min(enumIndex - 2, count - 1));
}

void ProgressiveMoodVFXLayer::ActivateAtIndex(int index) const {
    ShowOnly(_layerEffects, index);
    Owner().SetActive(true);
}

}  // namespace game
