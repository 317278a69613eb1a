/*
 * Hides a short tile's sprite on a hit and plays an effect in its place. Setup prepares that
 * effect for each note, and destruction disposes of it.
 */
#include "game/themes/tiles/TileShortBoy.h"

#include "engine/draw/Camera.h"

namespace game {

void TileShortBoy::Setup(const NotePtr& note, const Place& place) {
    TileShort::Setup(note, place);
    TapVFX.Setup(CurrentCamera() ? &CurrentCamera()->Owner() : nullptr);
}

void TileShortBoy::DoHitEffect(Vec3 worldPosition) {
    TileShort::DoHitEffect(worldPosition);
    sprite->color.a = 0;
    // Half a width above the tile's position: 2 units for a tileSizeX of 4.
    TapVFX.Hit(Position() + Vec3(0, tileSizeX / 2, 0));
}

void TileShortBoy::OnDestroyed() {
    TileShort::OnDestroyed();
    TapVFX.Dispose();
}

}  // namespace game
