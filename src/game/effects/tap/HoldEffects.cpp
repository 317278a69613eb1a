/*
 * Implements the effects that are tied to one hit tile. SetUp takes the tile out of the hit
 * arguments and places the effect, PlayEffect starts it, and ResetState makes it ready for another
 * use. The explosion and the burning effect pick their particles by judgement, while the
 * convergence and star effects listen to the tile and watch it in every frame. Because the objects
 * are reused, each setup has to overwrite or clear what the previous tile left behind.
 */
#include "game/effects/tap/HoldEffects.h"

#include "engine/draw/Camera.h"
#include "engine/draw/Sprite.h"
#include "engine/draw/SpriteRenderer.h"
#include "game/effects/Showing.h"
#include "game/effects/tap/FlashEffects.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/gameplay/judging/score/BonusScoreInLongTile.h"
#include "game/kit/logging/LogV2.h"
#include "game/kit/media/RendererHelpers.h"
#include "game/themes/tiles/ThemedTiles.h"
#include "game/tiles/EffectPlayer.h"
#include "game/tiles/held/SlideTile.h"
#include "game/tiles/held/TileDragBase.h"
#include "game/tiles/long/TileLongDefault.h"
#include "game/tiles/short/TileShort.h"
#include "game/tiles/themed/TileLongCustom.h"
#include "game/ui/widgets/SpriteAspect.h"

namespace game {
namespace {

using engine::Vec3;

constexpr float kDragGlowHeight = 1.2f;

void Cut(const engine::Ref<engine::SpriteRenderer>& sprite, engine::MaskUse use) {
    if (sprite) sprite->maskUse = use;
}

}  // namespace

void ExplosionTileEffect::SetUp(const TapEffectInput& data) {
    const auto* args = std::get_if<OnTileHit_PointerDownArgs>(&data);
    // Input of another kind, or a hit without a tile, leaves the effect as it was.
    if (!args || !args->Tile) return;
    // Must be stored before SetupEffect, since the derived classes look up their particles by it.
    _currentHitPrecision = args->Hit;
    // The sprite may sit on an entity of its own, so its pose is preferred to that of the tile.
    SetupTransform(args->Tile->sprite ? args->Tile->sprite->Owner() : args->Tile->Owner());
    SetupEffect(*args);
}

void ExplosionTileEffect::SetupTransform(const engine::Entity& tile) {
    const GamePlayCore& core = GamePlayCore::Instance();
    const engine::Vec2 size(core.tileSizeX, core.tileSizeY);
    Owner().SetPosition(tile.Position());
    Owner().SetRotation(tile.Rotation());
    // Scales the template from its picture's size to the tile size. With a tile of 2 by 4, a
    // picture of 1 by 2 and a multiplier of 1.5, the scale is 3 by 3. Without a picture only the
    // multiplier counts.
    Owner().SetLocalScale({(_tapSprite ? size / _tapSprite->Size() : engine::Vec2(1)) * _scaleMultiplier, 1});
}

// --- short tiles

void ShortNoteExplosionTapEffect::SetupEffect(const OnTileHit_PointerDownArgs& args) {
    // Null for any other kind of tile, and PlayEffect then hides nothing.
    _currentTile = dynamic_cast<TileShort*>(args.Tile.Get());
    const auto found = _precisionBasedEffects.find(_currentHitPrecision);
    current_ = found == _precisionBasedEffects.end() ? nullptr : found->second;
    // Goes through all judgements, not just the current one, so that particles from an earlier use
    // do not stay visible.
    for (const auto& [precision, particles] : _precisionBasedEffects) Show(particles, particles == current_);
}

void ShortNoteExplosionTapEffect::PlayEffect(float) {
    // Only the alpha changes; the tile's entity stays active.
    if (_currentTile && _currentTile->sprite) _currentTile->sprite->color.a = 0;
    StartStep(Explode());
}

engine::Routine ShortNoteExplosionTapEffect::Explode() {
    // A judgement without particles skips the wait but still reaches Complete.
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

// --- burning

void LongNoteHoldEffectContainer::SetActive(bool active) const {
    Show(_endEffect, active);
    Owner().SetActive(active);
}

// Leaves _endEffect alone, because EndGracefully plays it straight after this.
void LongNoteHoldEffectContainer::StopBurning() const {
    StopAndClear(_idleEffect);
    StopAndClear(_onStreakEffect);
}

void LongNoteHoldIdleEffect::SetupEffect(const OnTileHit_PointerDownArgs& args) {
    // Arms the two ways of stopping, which both do nothing while this flag is true.
    _isStopped = false;
    _currentTile = dynamic_cast<TileLong*>(args.Tile.Get());
    // Remembered so that SetupTileLong can tell at the end whether the tile still carries the same
    // note.
    note_ = args.Tile->noteData.get();
    SetupTileLong(false);
    const auto found = _precisionBasedEffects.find(_currentHitPrecision);
    current_ = found == _precisionBasedEffects.end() ? nullptr : found->second;
    for (const auto& [precision, container] : _precisionBasedEffects) {
        if (container) container->SetActive(container == current_);
    }
}

void LongNoteHoldIdleEffect::PlayEffect(float) {
    if (current_ && current_->_idleEffect) current_->_idleEffect->Play();
}

void LongNoteHoldIdleEffect::PlayAdditionalEffect() const {
    if (!current_ || !current_->_onStreakEffect) return;
    // Clearing first makes the streak burst start afresh even if the last one is still running.
    StopAndClear(current_->_onStreakEffect);
    current_->_onStreakEffect->Play();
}

void LongNoteHoldIdleEffect::ResetState() {
    // The exchange lets only the first stop through, so a repeated reset cannot start a second
    // ending. An effect that was never set up counts as stopped already.
    if (!std::exchange(_isStopped, true)) StartStep(EndGracefully());
}

void LongNoteHoldIdleEffect::StopAbruptly() {
    // Shares its flag with ResetState: once a graceful ending has begun, this call does nothing
    // and that ending runs to its close.
    if (std::exchange(_isStopped, true)) return;
    if (current_) current_->StopBurning();
    End();
}

engine::Routine LongNoteHoldIdleEffect::EndGracefully() {
    if (current_) {
        current_->StopBurning();
        if (current_->_endEffect) current_->_endEffect->Play();
        // The wait spans frames, so current_ is tested again at every check before it is used.
        co_await engine::Until([this] { return !current_ || !IsAlive(current_->_endEffect); });
    }
    End();
}

// Both ways of stopping finish here, which is what gives the tile its normal look back.
void LongNoteHoldIdleEffect::End() {
    if (current_) current_->SetActive(false);
    SetupTileLong(true);
    Owner().SetActive(false);
}

void LongNoteHoldIdleEffect::SetupTileLong(bool restoreToOriginal) const {
    if (!_currentTile) return;
    TileLong& tile = *_currentTile;
    // Outside draws the tile only where the mask is not, so the burnt part vanishes; None draws it
    // whole again.
    const engine::MaskUse use = restoreToOriginal ? engine::MaskUse::None : engine::MaskUse::Outside;
    // Touch effects come back only if the tile is still held for the same note. After a release,
    // or once the tile has been given another note, they stay hidden although the rest is
    // restored.
    const bool isTouched = restoreToOriginal && tile.IsHold() && tile.noteData.get() == note_;
    // Inactive parts are included, so that one switched on or off during the hold does not miss
    // the cut or its removal.
    for (engine::SpriteRenderer* part : tile.Owner().GetAllBelow<engine::SpriteRenderer>(engine::Inactive::Include)) {
        const bool isScore = tile.scoreBonus && part->Owner().IsBelow(tile.scoreBonus->Owner());
        if (!isScore) Cut(part, use);  // also what a theme or an overlay has laid over it
    }
    Show(tile.holdLayer, restoreToOriginal);
    Show(tile.endHitEffect, restoreToOriginal);
    if (const auto* usual = dynamic_cast<TileLongDefault*>(&tile)) {
        Show(usual->spriteEffect, restoreToOriginal);
        Show(usual->effectTouch, isTouched);
        Show(usual->blinkEffect, isTouched);
    } else if (const auto* custom = dynamic_cast<TileLongCustom*>(&tile)) {
        Show(custom->spriteEffect, restoreToOriginal);
        Show(custom->effectTouch, isTouched);
        if (const auto* ridden = dynamic_cast<const TileLongCapybara*>(custom)) ridden->SetActiveTouchEffect(isTouched);
    }
}

// --- convergence

void ConvergenceEffect::OnCreated() {
    // References set in the template win; the search only fills gaps.
    if (!_convergenceParticle) _convergenceParticle = Owner().GetBelow<engine::Particles>(engine::Inactive::Include);
    if (!_spriteAspect) _spriteAspect = Owner().Get<SpriteAspect>();
}

void ConvergenceEffect::SetUp(const TapEffectInput& data) {
    _isPlayingEndEffect = _hasTriggeredEndEffect = false;
    // Drops the listeners of the previous tile, whose signals would otherwise still reach this
    // effect.
    LetGoOfTile();
    Show(_endEffect, false);
    const auto* args = std::get_if<OnTileHit_PointerDownArgs>(&data);
    if (!args || !args->Tile) return;
    _currentTile = args->Tile;
    Listen(*_currentTile, _currentTile->OnTileHit_Completed, {this, &ConvergenceEffect::OnTileCompleted});
    Listen(*_currentTile, _currentTile->OnTileHit_PointerUp, {this, &ConvergenceEffect::OnTilePointerUp});
    _shouldFollowTile = true;
    // Places the effect at once instead of leaving it at its old position until the next frame.
    FollowTile();
    FitToTile();
}

void ConvergenceEffect::FitToTile() const {
    if (!_spriteAspect) return;
    if (const auto* drag = dynamic_cast<TileDragBase*>(_currentTile.Get())) {
        _spriteAspect->SetAspectType(SpriteAspectType::EnvelopParent);
        Show(_spriteAspect, true);
        // A drag gives only its width; the height is fixed. A size of 3 by 8 becomes 3 by 1.2, and
        // a size of nearly zero both ways is not applied.
        const engine::Vec2 size = drag->GetSizeRender();
        if (size.x > 0.01f || size.y > 0.01f) _spriteAspect->UpdateTransform({size.x, kDragGlowHeight});
    } else if (const auto* tile = dynamic_cast<TileLong*>(_currentTile.Get()); tile && tile->spriteLong) {
        _spriteAspect->SetSpriteParent(tile->spriteLong);
        _spriteAspect->UpdateTransform();
    }
}

void ConvergenceEffect::FollowTile() const {
    // Needs a current tile: SetUp has just assigned it and OnFrame has tested it before calling.
    const TileBase& tile = *_currentTile;
    const float part = Clamp01(tile.GetCompletePercent());
    if (const auto* drag = dynamic_cast<const TileDragBase*>(&tile)) {
        Owner().SetPosition(drag->Owner().ToWorld(drag->PlaceOn(part)));
    } else if (dynamic_cast<const SlideTile*>(&tile)) {
        // The x is read at the height reached, before the offset is added. With the tile at y 2, a
        // height of 8 and a quarter completed, y is 4; an offset of 1 then puts the effect at 5,
        // with the x that belongs to 4.
        const float y = tile.Position().y + part * tile.GetSizeRender().y;
        Owner().SetPosition({tile.GetPosXByY(y), y + _yOffset, Owner().Position().z});
    } else {
        // Other tiles are followed at their own position, whatever part is completed.
        Owner().SetPosition(tile.Position() + Vec3(0, _yOffset, 0));
    }
}

void ConvergenceEffect::OnFrame() {
    // Must come before the test of the tile: TriggerEndEffect has already let go of it, and the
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
    // A release hides the particles but does not complete the effect. It keeps listening, so a
    // later completion of the tile still gets its burst, and OnFrame ends it if the tile goes
    // inactive.
    if (_currentTile == &tile && !_hasTriggeredEndEffect) StopEffect(false);
}

void ConvergenceEffect::OnTileCompleted(TileBase& tile) {
    if (_currentTile == &tile && !_hasTriggeredEndEffect) TriggerEndEffect();
}

void ConvergenceEffect::StopEffect(bool immediate) {
    if (!std::exchange(_isPlaying, false)) return;
    _shouldFollowTile = false;
    Show(_convergenceParticle, false);
    // Without immediate, completing is left to the caller or to OnFrame.
    if (!immediate) return;
    ForceResetEndEffect();
    Complete();
}

void ConvergenceEffect::TriggerEndEffect() {
    _hasTriggeredEndEffect = true;
    LetGoOfTile();
    StopEffect(false);
    if (!_endEffect) return Complete();
    // With a camera present, the burst moves out of this entity to the rig, so ForceResetEndEffect
    // has to bring it home.
    if (const GamePlayCore& core = GamePlayCore::Instance(); core.cam) _endEffect->Owner().SetParent(&core.Rig());
    // Set after the change of parent, so that the burst starts where the particles were.
    _endEffect->Owner().SetPosition(Owner().Position());
    ShowAndPlay(_endEffect);
    _isPlayingEndEffect = true;
}

void ConvergenceEffect::ForceResetEndEffect() {
    _isPlayingEndEffect = false;
    if (!_endEffect) return;
    engine::Entity& burst = _endEffect->Owner();
    burst.SetActive(false);
    // A burst that never left needs no move, which makes repeated calls harmless.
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

// --- stars

void StarHoldEffect::OnCreated() {
    // Only reports the problem; SetUp and OnFrame test for the camera themselves.
    if (engine::Camera::Main()) return;
    LogV2::LogError(
        "StarHoldEffect Main Camera not found. Please ensure there is a camera tagged as 'MainCamera' in the scene.");
}

void StarHoldEffect::SetUp(const TapEffectInput& data) {
    const auto* args = std::get_if<OnTileHit_PointerDownArgs>(&data);
    if (!args || !args->Tile) return;
    _currentTile = args->Tile;
    if (const engine::Camera* camera = engine::Camera::Main()) {
        // Takes x from the tile and y from the touch, so the stars are centred on the tile at the
        // height of the finger.
        _touchScreenPosition = camera->WorldToScreen({_currentTile->Position().x, args->WorldPosition.y, 0});
    }
    if (const auto* tile = dynamic_cast<TileLong*>(_currentTile.Get()); tile && tile->spriteLong) {
        for (const auto& particles : {_spinningStar, _glowCenter}) {
            if (particles) SetStartWidth(*particles, GetSpriteWorldWidth(*tile->spriteLong));
        }
    }
    Listen(*_currentTile, _currentTile->OnTileHit_PointerUp, {this, &StarHoldEffect::OnReleased});
    Listen(*_currentTile, _currentTile->OnTileHit_Completed, {this, &StarHoldEffect::OnCompleted});
}

void StarHoldEffect::OnFrame() {
    if (!_currentTile || !_currentTile->Owner().Active()) return Stop();
    // PlayEffect is empty for this effect, so the particles are started here.
    if (_holdParticleSystem) _holdParticleSystem->Play();
    if (const engine::Camera* camera = engine::Camera::Main()) {
        // Converted anew in every frame, so a moving camera does not carry the stars off their
        // screen point.
        const Vec3 place = camera->ScreenToWorld({_touchScreenPosition, 0});
        Owner().SetPosition({place.x, place.y + _yOffset, 0});
    }
}

void StarHoldEffect::Stop() {
    // Tile and listeners go first, so no further signal from the tile can stop the effect twice.
    _currentTile = nullptr;
    StopListening();
    ResetState();
    Complete();
}

void StarHoldEffect::ResetState() {
    _touchScreenPosition = {0, 0};
    StopAndClear(_holdParticleSystem);
    Owner().SetActive(false);
}

}  // namespace game
