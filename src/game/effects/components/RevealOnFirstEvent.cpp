/*
 * Subscribes to the chosen events and shows the target at the first to arrive. The _revealed flag,
 * shared by all the handlers, swallows later ones until Hide clears it.
 */
#include "game/effects/components/RevealOnFirstEvent.h"

#include "game/effects/Showing.h"
#include "game/effects/combo/NewComboEffect.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/gameplay/judging/NoteHitPrecisionLogic.h"

namespace game {

void RevealOnFirstEvent::OnCreated() {
    if (!_target) _target = Owner();
    const auto reveal = [this](auto&&...) {
        if (std::exchange(_revealed, true)) return;
        Show(_target, true);
        OnRevealed();
    };
    if (_onTileHitPointerDown) Listen(NoteHitPrecisionLogic::OnTileHit_PointerDown(), {*this, reveal});
    if (_onHitPrecisionDetermined) Listen(NoteHitPrecisionLogic::OnHitPrecisionDetermined(), {*this, reveal});
    if (_onStreakMilestone) Listen(NewComboEffect::OnStreakMilestoneAchieved(), {*this, reveal});
    // The world is searched for a core only if releases matter; if none is found, that option has
    // no effect.
    GamePlayCore* core = _onTileHitPointerUp ? engine::TheWorld().FindAny<GamePlayCore>() : nullptr;
    if (core) Listen(*core, core->OnTileHit_PointerUp, {*this, reveal});
}

void RevealOnFirstEvent::Hide() {
    // Clearing the flag rearms the handlers, whose subscriptions stay in place.
    _revealed = false;
    Show(_target, false);
}

}  // namespace game
