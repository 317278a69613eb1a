/*
 * Hides a short tile's dotted line on a hit and shows it again in Setup, after the base has acted.
 */
#include "game/themes/tiles/TileShortCircular.h"

#include "game/ui/helpers/ObjectExtensions.h"

namespace game {

void TileShortCircular::Setup(const NotePtr& note, const Place& place) {
    TileShortBoy::Setup(note, place);
    SetActiveIfNotNull(dotLine, true);
}

void TileShortCircular::DoHitEffect(Vec3 worldPosition) {
    TileShortBoy::DoHitEffect(worldPosition);
    SetActiveIfNotNull(dotLine, false);
}

}  // namespace game
