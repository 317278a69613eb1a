/*
 * Plays a dissolve by moving the material's "_Rate" over time. OnCreated borrows the main sprite
 * and listens for the start of a game; OnEnabled then decides whether PlayDissolve may start the
 * routine.
 */
#include "game/effects/shader/SpriteDissolveEffect.h"

#include "engine/draw/SpriteRenderer.h"
#include "engine/time/Clock.h"
#include "game/effects/Showing.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/gameplay/tiles/TileBase.h"

namespace game {

void SpriteDissolveEffect::OnCreated() {
    _transitionSpriteRenderer = Owner().Get<engine::SpriteRenderer>();
    if (_transitionSpriteRenderer && _mainSpriteRenderer)
        _transitionSpriteRenderer->sprite = _mainSpriteRenderer->sprite;
    if (auto* core = GetWorld().FindAny<GamePlayCore>())
        Listen(*core, core->OnGameStart, {*this, [this](int) { _playOnEnable = true; }});
}

void SpriteDissolveEffect::OnEnabled() {
    const auto* core = GetWorld().FindAny<GamePlayCore>();
    // Enabled before any game has started, it stays still; a start heard earlier or a core already
    // playing lets it run.
    if (_playOnEnable || (core && core->isPlaying)) PlayDissolve();
}

void SpriteDissolveEffect::PlayDissolve() {
    if (!_transitionSpriteRenderer || !_transitionSpriteRenderer->material) return;
    // Ends a run still under way, or two routines would write "_Rate" in the same frame.
    EndRoutines();
    Start(AnimateDissolve());
}

engine::Routine SpriteDissolveEffect::AnimateDissolve() {
    const auto show = [this](float part) {
        // With _maxRate 3, part 0.25 gives 0.75, or 2.25 in reverse.
        _transitionSpriteRenderer->values.Set("_Rate", _maxRate * (_reverse ? 1 - part : part));
    };
    for (float elapsed = 0; elapsed < _duration; elapsed += engine::TheClock().delta) {
        show(Clamp01(_dissolveCurve.At(elapsed / _duration)));
        co_await engine::NextFrame();
    }
    // The loop stops short of the full duration, so the end state is set here. A duration of 0
    // skips the loop and lands here at once, without dividing by it.
    show(1);
}

}  // namespace game
