/*
 * Passes each call on to particles and background effects, skipping those that are not set. The
 * animation triggers the bursts, while the wheel sends its speed every frame.
 */
#include "game/liveops/spin/screen/SongSpinPopupEffect.h"

#include "engine/particles/Particles.h"
#include "game/liveops/spin/screen/MoveBackgroundEffect.h"
#include "game/liveops/spin/screen/TransitionBackgroundEffect.h"

namespace game {

void SongSpinPopupEffect::StartSpinAnimation() const {
    if (_clickEffect) _clickEffect->Restart();
    // Overrides the configured direction until ResetEffects restores it.
    if (_moveBackgroundEffect) _moveBackgroundEffect->UpdateMoveDirection({0, 1});
}
void SongSpinPopupEffect::PlaySpinEffect() const {
    if (_spinEffect) _spinEffect->Restart();
}
void SongSpinPopupEffect::PlayResultEffect() const {
    if (_confettiEffect) _confettiEffect->Restart();
    if (_transitionBackgroundEffect) _transitionBackgroundEffect->StartTransition();
}
void SongSpinPopupEffect::ResetEffects() const {
    // The transition is not touched here; only OnDisabled resets it.
    if (_confettiEffect) _confettiEffect->Stop();
    if (_moveBackgroundEffect) _moveBackgroundEffect->ResetMoveDirection();
}
void SongSpinPopupEffect::UpdateSpeed(float speed) const {
    if (_moveBackgroundEffect) _moveBackgroundEffect->UpdateSpeed(speed);
}
void SongSpinPopupEffect::OnDisabled() {
    // Disabling can cut a spin short, so the next opening must not inherit its confetti or
    // direction.
    ResetEffects();
    if (_transitionBackgroundEffect) _transitionBackgroundEffect->ResetTransition();
}

}  // namespace game
