/*
 * Feeds judged taps on spam tiles into the pop, and lets the pose decay only while its own tile is
 * in the tap phase.
 */
#include "game/effects/combo/SpamNoteVisualHandler.h"

#include "game/gameplay/judging/NoteHitPrecisionLogic.h"
#include "game/player/inventory/Counter.h"
#include "game/tiles/special/TileSpam.h"

namespace game {

void SpamNoteVisualHandler::OnEnabled() {
    Listen(NoteHitPrecisionLogic::OnTileHit_PointerDown(), {this, &SpamNoteVisualHandler::OnJudged});
}

void SpamNoteVisualHandler::OnFrame() {
    if (_tileSpam && _tileSpam->IsInTapPhase()) DecayScaleAndRotation();
}

void SpamNoteVisualHandler::OnJudged(const OnTileHit_PointerDownArgs& hit) {
    // With 0 as the least steps, a repeated streak adds no pop.
    if (dynamic_cast<TileSpam*>(hit.Tile.Get())) Follow(TheCounter().current_perfect_streak, 0);
}

}  // namespace game
