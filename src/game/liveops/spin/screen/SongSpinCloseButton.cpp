/*
 * Scales the button in or out, ending the earlier tween so that two never compete.
 */
#include "game/liveops/spin/screen/SongSpinCloseButton.h"

#include "engine/motion/TweenValue.h"

namespace game {

void SongSpinCloseButton::SetActive(bool isActive) {
    _scaleTween.Kill();
    _scaleTween = engine::ScaleTo(_button->Owner(), isActive ? 1.0f : 0.0f, _animDuration);
}

}  // namespace game
