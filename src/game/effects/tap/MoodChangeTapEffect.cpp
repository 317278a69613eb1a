/*
 * Moves the effect onto the given tile; input without a tile leaves it in place.
 */
#include "game/effects/tap/MoodChangeTapEffect.h"

#include "game/gameplay/tiles/TileBase.h"

namespace game {

void MoodChangeTapEffect::SetUp(const TapEffectInput& data) {
    if (const TileBase* tile = TileOf(data)) Owner().SetPosition(tile->Position());
}

}  // namespace game
