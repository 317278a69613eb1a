/*
 * Dims a short tile's icon to an alpha of 0.2 on a hit; Setup makes it opaque again for the next
 * note.
 */
#include "game/themes/tiles/TileShortCapybara.h"

#include "engine/draw/SpriteRenderer.h"

namespace game {

void TileShortCapybara::Setup(const NotePtr& note, const Place& place) {
    TileShort::Setup(note, place);
    if (_capyBaraIconDecor) _capyBaraIconDecor->color.a = 1;
}

void TileShortCapybara::DoHitEffect(Vec3 worldPosition) {
    TileShort::DoHitEffect(worldPosition);
    if (_capyBaraIconDecor) _capyBaraIconDecor->color.a = 0.2f;
}

}  // namespace game
