/*
 * Fits the hit box and the middle line of a long tile to its scaled head.
 */
#include "game/themes/tiles/TileLongCircular.h"

#include "game/kit/media/RendererHelpers.h"
#include "game/ui/TovHelpers.h"

namespace game {

void TileLongCircular::SetBoxSize(float sizeX, float sizeY, float offsetY) {
    const Vec3 scale = sprite->Owner().LocalScale();
    // The head's scale enlarges the box again, so it is divided out: a width of 4 at scale 2 is
    // passed on as 2.
    TileLongDefault::SetBoxSize(sizeX / scale.x, sizeY / scale.y, offsetY / scale.y);
    if (!middleLineSprite) return;
    TovHelpers::SetLocalY(middleLineSprite->Owner(), 1);
    // Measured from the line's place, which must therefore be set first.
    SetDrawnHeight(*middleLineSprite, GetYTop() - middleLineSprite->Owner().Position().y);
}

}  // namespace game
