/*
 * Keeps an overlay bound to one tile until it is let go, the play is replayed or the overlay is
 * destroyed. Each of these goes through Forget, which unbinds the tile and lets Undo revert what
 * was done to it. LetGo alone also raises OnTapComplete.
 */
#include "game/tiles/TileOverlay.h"

#include "game/gameplay/engine/GameplaySignals.h"
#include "game/gameplay/tiles/TileBase.h"
#include "game/kit/signals/SignalBus.h"

namespace game {

void TileOverlay::OnEnabled() {
    Listen<ReplaySignal>(_signalBus, {this, &TileOverlay::OnReplay});
    Listen<MisSyncedNoteRemovedSignal>(_signalBus, {this, &TileOverlay::OnMisSyncedNoteRemoved});
}

// Trying another theme destroys it with its tile; the note goes on without it.
void TileOverlay::OnDestroyed() { Forget(); }

void TileOverlay::SetUp(TileBase& tile) { _cacheTileBase = tile; }

void TileOverlay::LieOn(TileBase& tile, engine::Vec3 place) const {
    Owner().SetParent(&tile.Owner(), engine::Pose::KeepLocal);
    Owner().SetLocalPosition(place);
}

void TileOverlay::Forget() {
    // The reference is emptied first, so a further call, even one from within Undo, finds nothing
    // left to undo.
    if (TileBase* tile = std::exchange(_cacheTileBase, nullptr).Get()) {
        tile->OnTileHit_Completed -= {this, &TileOverlay::OnTileHitCompleted};
        Undo(*tile);
    }
}

void TileOverlay::LetGo() {
    if (!_cacheTileBase) return;
    Forget();
    // Raised after Forget, so that listeners find the overlay already free.
    OnTapComplete(*this);
    Owner().SetActive(false);
}

void TileOverlay::OnReplay(const ReplaySignal&) {
    Forget();
    Owner().SetActive(false);
}

void TileOverlay::OnMisSyncedNoteRemoved(const MisSyncedNoteRemovedSignal& signal) {
    // The signal names one tile, and overlays on other tiles must stay where they are.
    if (_cacheTileBase && signal.RemovedTile == _cacheTileBase) LetGo();
}

}  // namespace game
