/*
 * Stretches a red tile to its note's duration. The base Setup runs first because it sizes the
 * tile; then duration 2, speed 6 and scale 1.5 give length 8.
 */
#include "game/tiles/red/TileLongRed.h"

#include "engine/draw/SpriteRenderer.h"

namespace game {

void TileLongRed::Setup(const NotePtr& note, const Place& place) {
    TileRed::Setup(note, place);
    SetNewLength(note->durationScaleApplied * cameraSpeed / currentScale);
}

void TileLongRed::SetNewLength(float length) {
    contentSize = {tileSizeX, length};
    SetLengthSpriteLong(length);
}

void TileLongRed::SetLengthSpriteLong(float length) {
    sprite->size = {sprite->Size().x, length};
    TileRed::SetLengthSpriteLong(length);
}

}  // namespace game
