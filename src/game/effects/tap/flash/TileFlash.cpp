/*
 * Prepares a copy of a tile's picture and writes the two flash values to its material.
 */
#include "game/effects/tap/flash/TileFlash.h"

#include "engine/draw/SpriteRenderer.h"
#include "engine/draw/material/Material.h"
#include "game/ui/helpers/ObjectExtensions.h"

namespace game {

void TileFlash::LayOver(engine::SpriteRenderer& copy, const engine::SpriteRenderer& tile,
                        std::optional<engine::Vec3> overridePosition) {
    CopyProperties(copy, tile, false);
    // One step higher, so that the copy is drawn over the tile.
    ++copy.sortingOrder;
    if (!overridePosition) return;
    copy.Owner().SetRotation({1, 0, 0, 0});
    if (copy.mode == engine::SpriteMode::Simple) copy.size = tile.Owner().LocalScale();
    // Measured after the size is set. With the override at height 5 and a copy 2 high, its
    // position is at 4, which puts a centred picture's top at 5.
    copy.Owner().SetPosition(*overridePosition - engine::Vec3(0, copy.WorldBounds().Size().y / 2, 0));
}

void TileFlash::Write(engine::SpriteRenderer& renderer, float whiteIntensity, float overallAlpha) {
    engine::Material& material = renderer.OwnMaterial();
    material.Set("_WhiteIntensity", whiteIntensity);
    material.Set("_OverallAlpha", overallAlpha);
}

}  // namespace game
