/*
 * Hands the image its alpha threshold once, on creation; a later change of _alphaThreshold is not
 * passed on.
 */
#include "game/ui/widgets/AlphaHitImage.h"

#include "engine/ui/Image.h"

namespace game {

void AlphaHitImage::OnCreated() {
    if (!_img) return engine::LogError("AlphaHitImage: Image component is not assigned.");
    _img->leastAlpha = _alphaThreshold;
    _img->takesTouches = true;
}

}  // namespace game
