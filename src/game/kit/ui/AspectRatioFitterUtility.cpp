/*
 * Sets a fitter's ratio from the pixel size of the sprite that an image shows. A missing
 * reference, a missing sprite or an empty size leaves the old ratio.
 */
#include "game/kit/ui/AspectRatioFitterUtility.h"

#include "engine/ui/Image.h"
#include "engine/ui/layout/AspectFitter.h"

namespace game {

void AspectRatioFitterUtility::OnCreated() {
    if (!_aspectRatioFitter) _aspectRatioFitter = Owner().Get<engine::AspectFitter>();
    if (!_image) _image = Owner().Get<engine::Image>();
}

bool AspectRatioFitterUtility::ApplyAspectRatio() {
    // Named with its class, so an override in a subclass is not run. It fills only empty
    // references and can be repeated.
    AspectRatioFitterUtility::OnCreated();
    return ApplyFromCurrentImageSprite();
}

bool AspectRatioFitterUtility::ApplyAspectRatio(float width, float height) const {
    if (!_aspectRatioFitter || width <= 0 || height <= 0) return false;
    // A sprite of 200 by 100 gives 2.
    _aspectRatioFitter->ratio = width / height;
    return true;
}

bool AspectRatioFitterUtility::ApplyFromCurrentImageSprite() const {
    if (!_image || !_image->sprite) return false;
    return ApplyAspectRatio(_image->sprite->PixelRect().width, _image->sprite->PixelRect().height);
}

}  // namespace game
