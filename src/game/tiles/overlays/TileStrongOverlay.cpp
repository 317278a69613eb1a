/*
 * Makes a tile count as a strong note, and covers it only if the config shows the overlay. When
 * hidden, the tile still counts as Strong.
 */
#include "game/tiles/overlays/TileStrongOverlay.h"

#include "game/config/features/FeatureConfig.h"
#include "game/config/features/TileFeatures.h"
#include "game/gameplay/tiles/TileBase.h"
#include "game/kit/Singleton.h"

namespace game {

void TileStrongOverlay::SetUp(TileBase& tile) {
    NoteTypeOverlay::SetUp(tile);
    tile.OnTileHit_Completed += {this, &TileStrongOverlay::OnTileHitCompleted};
    const bool isSeen = Singleton::FeatureConfig().StrongNote.Config().IsEnableOverlay;
    if (isSeen) Cover(tile);
    Owner().SetActive(isSeen);
}

}  // namespace game
