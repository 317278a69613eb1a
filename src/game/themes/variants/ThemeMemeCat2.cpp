/*
 * The first hit starts the spin. It ends when a tile is completed at least _spinDuration after
 * that, or when the round is over.
 */
#include "game/themes/variants/ThemeMemeCat2.h"

namespace game {

void ThemeMemeCat2::OnTileHitStart(TileBase& tile, engine::Vec3 position) {
    ThemeCapybara::OnTileHitStart(tile, position);
    // Hits during a spin neither restart the animation nor move its start time, so steady tapping
    // can't prolong the wait.
    if (std::exchange(_isSpinning, true)) return;
    _backgroundCatAnimator->Play("Spinning");
    _lastPointerDownTime = engine::TheClock().time;
}

void ThemeMemeCat2::OnTileHitComplete(TileBase& tile) {
    ThemeCapybara::OnTileHitComplete(tile);
    if (engine::TheClock().time - _lastPointerDownTime >= _spinDuration) StopSpinning();
}

void ThemeMemeCat2::StopSpinning() {
    _backgroundCatAnimator->Play("Neutral");
    _isSpinning = false;
}

}  // namespace game
