/*
 * Keeps particles on the point a held tile has been completed to, and swaps them for an end burst
 * when the tile reports completion. SetUp binds the effect to one tile and its signals, and
 * OnFrame then follows that tile, waits for the burst, or completes when the tile is gone. A
 * release only hides the particles, so completion is left to OnFrame or to a later completed
 * signal.
 */
#include "game/effects/tap/ConvergenceEffect.h"

#include "game/effects/Showing.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/tiles/held/SlideTile.h"
#include "game/tiles/held/TileDragBase.h"
#include "game/tiles/long/TileLong.h"
#include "game/ui/widgets/SpriteAspect.h"

namespace game {
namespace {

using engine::Vec3;

constexpr float kDragGlowHeight = 1.2f;

}  // namespace

void ConvergenceEffect::OnCreated() {
    // Fills only what the prefab left empty, and looks among inactive children too, since the
    // particles may be switched off at this point.
    if (!_convergenceParticle) _convergenceParticle = Owner().GetBelow<engine::Particles>(engine::Inactive::Include);
    if (!_spriteAspect) _spriteAspect = Owner().Get<SpriteAspect>();
}

void ConvergenceEffect::SetUp(const TapEffectInput& data) {
    _isPlayingEndEffect = _hasTriggeredEndEffect = false;
    // The instance is reused, so the signals of its previous tile must be dropped before new ones
    // are bound. If the input holds no tile, the tile stays null and the next OnFrame completes
    // the effect.
    LetGoOfTile();
    Show(_endEffect, false);
    const auto* args = std::get_if<OnTileHit_PointerDownArgs>(&data);
    if (!args || !args->Tile) return;
    _currentTile = args->Tile;
    Listen(*_currentTile, _currentTile->OnTileHit_Completed, {this, &ConvergenceEffect::OnTileCompleted});
    Listen(*_currentTile, _currentTile->OnTileHit_PointerUp, {this, &ConvergenceEffect::OnTilePointerUp});
    _shouldFollowTile = true;
    FollowTile();
    FitToTile();
}

void ConvergenceEffect::FitToTile() const {
    if (!_spriteAspect) return;
    if (const auto* drag = dynamic_cast<TileDragBase*>(_currentTile.Get())) {
        _spriteAspect->SetAspectType(SpriteAspectType::EnvelopParent);
        Show(_spriteAspect, true);
        const engine::Vec2 size = drag->GetSizeRender();
        // A size of almost nothing in both directions is not applied. Otherwise only the width is
        // taken: a render size of 2 by 5 gives 2 by 1.2.
        if (size.x > 0.01f || size.y > 0.01f) _spriteAspect->UpdateTransform({size.x, kDragGlowHeight});
    } else if (const auto* tile = dynamic_cast<TileLong*>(_currentTile.Get()); tile && tile->spriteLong) {
        _spriteAspect->SetSpriteParent(tile->spriteLong);
        _spriteAspect->UpdateTransform();
    }
}

// Needs a current tile, which both callers make sure of. The first matching cast decides how the
// place is found.
void ConvergenceEffect::FollowTile() const {
    const TileBase& tile = *_currentTile;
    const float part = Clamp01(tile.GetCompletePercent());
    if (const auto* drag = dynamic_cast<const TileDragBase*>(&tile)) {
        Owner().SetPosition(drag->Owner().ToWorld(drag->PlaceOn(part)));
    } else if (dynamic_cast<const SlideTile*>(&tile)) {
        // For a tile at y 4, 10 high and half completed, y is 9. The x is looked up at 9, before
        // the offset, so the particles stay on the slide's path.
        const float y = tile.Position().y + part * tile.GetSizeRender().y;
        Owner().SetPosition({tile.GetPosXByY(y), y + _yOffset, Owner().Position().z});
    } else if (const auto* held = dynamic_cast<const TileLong*>(&tile)) {
        Owner().SetPosition({tile.Position().x, held->FingerPlace().y + _yOffset, tile.Position().z});
    } else {
        Owner().SetPosition(tile.Position() + Vec3(0, _yOffset, 0));
    }
}

void ConvergenceEffect::OnFrame() {
    // This must be tested first: the tile has already been let go when the burst plays, and the
    // next branch would cut the burst short.
    if (_isPlayingEndEffect) {
        if (IsAlive(_endEffect)) return;
        ForceResetEndEffect();
        Complete();
    } else if (!_currentTile || !_currentTile->Owner().Active()) {
        Complete();  // the tile has gone without ever being completed
    } else if (_shouldFollowTile) {
        FollowTile();
    }
}

void ConvergenceEffect::PlayEffect(float) {
    if (!_convergenceParticle) return Complete();
    _isPlaying = true;
    ShowAndPlay(_convergenceParticle);
}

void ConvergenceEffect::OnTilePointerUp(TileBase& tile, Vec3) {
    if (_currentTile == &tile && !_hasTriggeredEndEffect) StopEffect(false);
}

void ConvergenceEffect::OnTileCompleted(TileBase& tile) {
    if (_currentTile == &tile && !_hasTriggeredEndEffect) TriggerEndEffect();
}

void ConvergenceEffect::StopEffect(bool immediate) {
    // Makes a repeated call harmless: only the first one after PlayEffect does anything, so
    // Complete is not called twice from here.
    if (!std::exchange(_isPlaying, false)) return;
    _shouldFollowTile = false;
    Show(_convergenceParticle, false);
    if (!immediate) return;
    ForceResetEndEffect();
    Complete();
}

void ConvergenceEffect::TriggerEndEffect() {
    _hasTriggeredEndEffect = true;
    // Clears the tile and its signals before anything else, so no further event of this tile can
    // reach the effect.
    LetGoOfTile();
    StopEffect(false);
    if (!_endEffect) return Complete();
    // Under the camera's rig the burst no longer moves with this object. Its position is set after
    // the change of parent, so it starts where the particles last were.
    if (const GamePlayCore& core = GamePlayCore::Instance(); core.cam) _endEffect->Owner().SetParent(&core.Rig());
    _endEffect->Owner().SetPosition(Owner().Position());
    ShowAndPlay(_endEffect);
    _isPlayingEndEffect = true;
}

// Can be called at any time, even when no burst has played. A burst that was moved to the rig is
// brought back, so the next use finds it under this object again.
void ConvergenceEffect::ForceResetEndEffect() {
    _isPlayingEndEffect = false;
    if (!_endEffect) return;
    engine::Entity& burst = _endEffect->Owner();
    burst.SetActive(false);
    if (burst.Parent() == &Owner()) return;
    burst.SetParent(&Owner());
    burst.SetLocalPosition(Vec3(0));
}

void ConvergenceEffect::LetGoOfTile() {
    _currentTile = nullptr;
    StopListening();
}

void ConvergenceEffect::ResetState() {
    ForceResetEndEffect();
    _isPlaying = _shouldFollowTile = _hasTriggeredEndEffect = false;
    LetGoOfTile();
    Show(_convergenceParticle, false);
    Owner().SetActive(false);
}

}  // namespace game
