/*
 * A hit starts the dance, and the first tile completed at least _danceDuration later freezes it by
 * stopping the animator. The end of a round and a continue set the animator's flag instead.
 */
#include "game/themes/variants/ThemeRatDance.h"

namespace game {

void ThemeRatDance::OnTileHitStart(TileBase&, engine::Vec3) {
    if (std::exchange(_isDancing, true)) return;
    // Freezing left the speed at 0, so without this the dance wouldn't move.
    _backgroundRatAnimator->speed = 1;
    _backgroundRatAnimator->Play("Dancing");
    _lastPointerDownTime = engine::TheClock().time;
}

void ThemeRatDance::OnTileHitComplete(TileBase&) {
    if (engine::TheClock().time - _lastPointerDownTime < _danceDuration) return;
    _backgroundRatAnimator->speed = 0;
    _isDancing = false;
}

void ThemeRatDance::SetSessionDone(bool done) {
    _backgroundRatAnimator->SetBool("IsSessionDone", done);
    _isDancing = false;
}

}  // namespace game
