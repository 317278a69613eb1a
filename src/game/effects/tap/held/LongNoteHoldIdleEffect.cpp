/*
 * Burns on a held long tile until it is stopped, while parts of the tile are masked or hidden.
 * SetupEffect picks the container for the judgement and alters the tile; End undoes both.
 * ResetState lets the end particles play out first, whereas StopAbruptly ends at once. The two
 * share one flag, so whichever comes first decides how the effect ends.
 */
#include "game/effects/tap/held/LongNoteHoldIdleEffect.h"

#include "engine/draw/SpriteRenderer.h"
#include "game/effects/Showing.h"
#include "game/effects/tap/held/LongNoteHoldEffectContainer.h"
#include "game/gameplay/judging/score/BonusScoreInLongTile.h"
#include "game/themes/tiles/TileLongCapybara.h"
#include "game/tiles/EffectPlayer.h"
#include "game/tiles/long/TileLongDefault.h"
#include "game/tiles/themed/TileLongCustom.h"

namespace game {
namespace {

void Cut(const engine::Ref<engine::SpriteRenderer>& sprite, engine::MaskUse use) {
    if (sprite) sprite->maskUse = use;
}

}  // namespace

void LongNoteHoldIdleEffect::SetupEffect(const OnTileHit_PointerDownArgs& args) {
    // Rearms both ways of stopping for the next use.
    _isStopped = false;
    _currentTile = dynamic_cast<TileLong*>(args.Tile.Get());
    // Remembered so that restoring can tell whether the tile still carries the same note.
    note_ = args.Tile->noteData.get();
    SetupTileLong(false);
    const auto found = _precisionBasedEffects.find(_currentHitPrecision);
    current_ = found == _precisionBasedEffects.end() ? nullptr : found->second;
    // Containers of other judgements are switched off, as they may be left from an earlier hit.
    for (const auto& [precision, container] : _precisionBasedEffects) {
        if (container) container->SetActive(container == current_);
    }
}

void LongNoteHoldIdleEffect::PlayEffect(float) {
    if (current_ && current_->_idleEffect) current_->_idleEffect->Play();
}

void LongNoteHoldIdleEffect::PlayAdditionalEffect() const {
    if (!current_ || !current_->_onStreakEffect) return;
    // Cleared first so that a new streak restarts the particles even if the last ones still fly.
    StopAndClear(current_->_onStreakEffect);
    current_->_onStreakEffect->Play();
}

void LongNoteHoldIdleEffect::ResetState() {
    // Deactivation is put off until the routine ends, and repeated calls start no second routine.
    if (!std::exchange(_isStopped, true)) StartStep(EndGracefully());
}

void LongNoteHoldIdleEffect::StopAbruptly() {
    if (std::exchange(_isStopped, true)) return;
    if (current_) current_->StopBurning();
    End();
}

engine::Routine LongNoteHoldIdleEffect::EndGracefully() {
    if (current_) {
        current_->StopBurning();
        if (current_->_endEffect) current_->_endEffect->Play();
        // The chosen container is checked again on each test, since it may have become null while
        // waiting.
        co_await engine::Until([this] { return !current_ || !IsAlive(current_->_endEffect); });
    }
    End();
}

// The tile is restored before the owner is deactivated, on both ways of stopping.
void LongNoteHoldIdleEffect::End() {
    if (current_) current_->SetActive(false);
    SetupTileLong(true);
    Owner().SetActive(false);
}

void LongNoteHoldIdleEffect::SetupTileLong(bool restoreToOriginal) const {
    if (!_currentTile) return;
    TileLong& tile = *_currentTile;
    // During the hold the parts are drawn only outside the mask; restoring removes the masking.
    const engine::MaskUse use = restoreToOriginal ? engine::MaskUse::None : engine::MaskUse::Outside;
    // Touch effects return only if the tile is still a hold with the remembered note; a tile since
    // given another note must not look touched.
    const bool isTouched = restoreToOriginal && tile.IsHold() && tile.noteData.get() == note_;
    // Inactive parts are included, so one that is switched on later is masked correctly as well.
    for (engine::SpriteRenderer* part : tile.Owner().GetAllBelow<engine::SpriteRenderer>(engine::Inactive::Include)) {
        // The bonus score stays whole while the tile around it is cut.
        const bool isScore = tile.scoreBonus && part->Owner().IsBelow(tile.scoreBonus->Owner());
        if (!isScore) Cut(part, use);  // what a theme or an overlay has laid over the tile is cut, too
    }
    Show(tile.holdLayer, restoreToOriginal);
    Show(tile.endHitEffect, restoreToOriginal);
    // The two tile classes keep their effects in separate fields, so each needs its own branch;
    // other long tiles get only the common steps above.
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

}  // namespace game
