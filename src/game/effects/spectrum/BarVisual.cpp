/*
 * A bounce runs on a timer: TriggerBounce sets its peak and a random length, and OnFrame turns the
 * curve into height and opacity until the time is up. Colour is rebuilt from the bounce opacity,
 * the container's alpha and the mood, so a change to one keeps the others.
 */
#include "game/effects/spectrum/BarVisual.h"

#include "engine/draw/SpriteRenderer.h"
#include "engine/motion/TweenValue.h"
#include "engine/time/Clock.h"
#include "game/effects/Showing.h"
#include "game/kit/logging/LogV2.h"

namespace game {

void BarVisual::OnCreated() {
    sprite_ = Owner().Get<engine::SpriteRenderer>();
    restScale_ = Owner().LocalScale();
    _currentBounceOpacity = _minOpacity;
    if (sprite_) return;
    LogV2::LogError("BarVisual requires a sprite renderer on its object " + Owner().name);
    SetEnabled(false);
}

void BarVisual::TriggerBounce(float heightMultiplier) {
    // A new bounce replaces one still running and starts again from the curve's beginning.
    peak_ = heightMultiplier;
    timer_ = 0;
    duration_ = EffectChance().Float(_minBounceDuration, _maxBounceDuration);
}

void BarVisual::OnFrame() {
    if (duration_ <= 0) return;
    timer_ += engine::TheClock().delta;
    // Past the end the lift is exactly 0, so the last update puts the bar back at its rest scale
    // before later frames return early.
    const float lift = timer_ < duration_ ? Clamp01(_scaleCurve.At(timer_ / duration_)) : 0;
    if (timer_ >= duration_) duration_ = 0;
    // Only the height stretches: a peak of 2.5 at lift 0.5 gives 1.75 times the rest height.
    Owner().SetLocalScale(restScale_ * engine::Vec3(1, engine::Mix(1.0f, peak_, lift), 1));
    _currentBounceOpacity = engine::Mix(_minOpacity, _maxOpacity, lift);
    UpdateColorAndOpacity();
}

void BarVisual::SetContainerAlpha(float alpha) {
    _containerAlpha = alpha;
    UpdateColorAndOpacity();
}

void BarVisual::UpdateColorAndOpacity() const {
    if (!sprite_) return;
    const float alpha = _currentBounceOpacity * _containerAlpha;
    // Opacity also sets the share of the highlight, so a bar resting at 0.3 already shows three
    // tenths of it.
    sprite_->color = engine::Mix(_baseColor, _highlightColor, Clamp01(_currentBounceOpacity)).WithAlpha(alpha);
}

void BarVisual::OnMoodColor(const Message& message) {
    _highlightColor = message.data.Or(_highlightColor);
    UpdateColorAndOpacity();
}

}  // namespace game
