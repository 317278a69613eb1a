/*
 * Passes a sprite's shape on once; a failed attempt is not remembered, so the next request tries
 * again.
 */
#include "game/kit/ui/AspectRatioImageSync.h"

#include "engine/ui/Image.h"

namespace game {

void AspectRatioImageSync::UpdateAspectRatio() {
    OnCreated();
    if (_image && _image->sprite != _lastSprite && ApplyFromCurrentImageSprite()) _lastSprite = _image->sprite;
}

}  // namespace game
