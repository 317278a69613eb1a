/*
 * Fades from one mood's picture to the next with a tween that runs a rate from 0 to 1 on the upper
 * image, then puts the new picture on that image and sets the rate back to 0.
 */
#include "game/themes/backgrounds/StarTransitionThemeBackground.h"

#include "engine/motion/TweenValue.h"
#include "engine/ui/Image.h"

namespace game {

// A round begins by announcing its first mood, which is already shown.
void StarTransitionThemeBackground::OnMoodChange(int mood) {
    if (++_moodChangeCount > 1) TransitionToNextBackground(SpriteOf(mood));
}

void StarTransitionThemeBackground::TransitionToNextBackground(engine::Sprite* sprite) {
    // Completion copies _nextBG to _currentBG, so the running tween ends before _nextBG gets
    // another picture.
    if (_uiFXTweener.Playing()) _uiFXTweener.Kill(true);
    _nextBG->sprite = sprite;
    _uiFXTweener = engine::TweenOf<float>(
                       *this, [] { return 0.0f; }, [this](float rate) { SetRate(rate); }, 1, seconds)
                       .OnComplete({this, &StarTransitionThemeBackground::OnTransitionEffectComplete});
}

void StarTransitionThemeBackground::OnTransitionEffectComplete() {
    SetRate(0);
    _currentBG->sprite = _nextBG->sprite;
}

void StarTransitionThemeBackground::SetRate(float rate) const {
    if (_currentBG->material) _currentBG->values.Set(rateProperty, rate);
    else _currentBG->color.a = 1 - rate;
}

}  // namespace game
