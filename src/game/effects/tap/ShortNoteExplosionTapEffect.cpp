/*
 * Plays the particles that match the judgement of a hit and hides the short tile beneath them.
 * SetupEffect chooses the particles, PlayEffect starts them, and completion is reported once they
 * have died out, whatever duration was asked for.
 */
#include "game/effects/tap/ShortNoteExplosionTapEffect.h"

#include "game/effects/Showing.h"
#include "game/tiles/short/TileShort.h"

namespace game {

void ShortNoteExplosionTapEffect::SetupEffect(const OnTileHit_PointerDownArgs& args) {
    // Null for any other kind of tile, which is then not hidden.
    _currentTile = dynamic_cast<TileShort*>(args.Tile.Get());
    const auto found = _precisionBasedEffects.find(_currentHitPrecision);
    current_ = found == _precisionBasedEffects.end() ? nullptr : found->second;
    for (const auto& [precision, particles] : _precisionBasedEffects) Show(particles, particles == current_);
}

void ShortNoteExplosionTapEffect::PlayEffect(float) {
    if (_currentTile && _currentTile->sprite) _currentTile->sprite->color.a = 0;
    StartStep(Explode());
}

engine::Routine ShortNoteExplosionTapEffect::Explode() {
    // A judgement without particles completes at once.
    if (current_) {
        current_->Play();
        co_await engine::Until([this] { return !IsAlive(current_); });
    }
    Complete();
}

void ShortNoteExplosionTapEffect::ResetState() {
    Show(current_, false);
    Owner().SetActive(false);
}

}  // namespace game
