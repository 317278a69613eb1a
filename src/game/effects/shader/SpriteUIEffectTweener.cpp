/*
 * Turns elapsed time into a rate from 0 to 1 and passes it, eased by a curve, to the
 * SpriteUIEffect on the same entity. While tweening, OnFrame gives UpdateTime a signed delta; that
 * moves time_, limits or wraps it, derives the rate for SetRate and raises onComplete when a run
 * has ended. SetTime and ResetTime take the same path, so a jump in time also updates the effect.
 */
#include "game/effects/shader/SpriteUIEffectTweener.h"

#include "engine/base/math/Numbers.h"
#include "engine/time/Clock.h"
#include "game/effects/Showing.h"

namespace game {

using Tweener = SpriteUIEffectTweener;

float Tweener::TotalTime() const {
    return delay_ + duration_ + (Returns() ? interval_ + duration_ : 0) + (Loops() ? interval_ : 0);
}

bool Tweener::IsTweening() const {
    if (paused_) return false;
    return Loops() || (direction == TweenerDirection::Reverse ? time_ > 0 : time_ < TotalTime());
}

void Tweener::SetRate(float rate) {
    rate = Clamp01(rate);
    if (engine::NearlyEqual(rate, rate_)) return;
    rate_ = rate;
    auto* effect = Owner().Get<SpriteUIEffect>();
    if (!effect || cullingMask == 0) return;
    const bool isOnWayBack =
        Returns() ? time_ >= delay_ + duration_ + interval_ : direction == TweenerDirection::Reverse;
    const float eased = (separateReverseCurve && isOnWayBack ? reverseCurve : curve).At(rate);
    effect->SetRate(eased, cullingMask);
    if ((cullingMask & CullingMask::Event) != 0) onChangedRate(eased);
}

void Tweener::UpdateTime(float delta) {
    const bool wasTweening = IsTweening();
    const bool wasPastDelay = time_ >= delay_;
    time_ += delta;
    // A loop waits out the delay before its first pass; running backwards past it wraps within the
    // part after it. With delay 1 and total 3, going from 1.1 by -0.2 to 0.9 lands on 1 + 1.9 =
    // 2.9.
    if (!Loops()) time_ = std::clamp(time_, 0.0f, TotalTime());
    else if (time_ < 0) time_ = Wrapped(time_, TotalTime());
    else if (time_ > delay_ || (delta < 0 && wasPastDelay))
        time_ = delay_ + Wrapped(time_ - delay_, TotalTime() - delay_);

    const float passed = time_ - delay_;
    // The middle of a there-and-back run, around which the rate is mirrored. With duration 1 and
    // interval 0.5 it is 1.25: passed = 1 and 1.5 both give 1, and 2.5 gives 0. Values outside 0
    // to 1, as during the delay, are clamped in SetRate.
    const float half = duration_ + interval_ / 2;
    SetRate((Returns() ? half - std::abs(passed - half) : passed) / duration_);
    if (wasTweening && !IsTweening()) onComplete();
}

void Tweener::SetTime(float seconds) {
    time_ = 0;
    UpdateTime(seconds);
}

void Tweener::ResetTime(TweenerDirection towards) {
    // At exactly TotalTime a loop would wrap to the end of the delay and show the start of a pass
    // instead of its end.
    constexpr float kShortOfTheEnd = 0.0001f;
    SetTime(towards == TweenerDirection::Forward ? 0 : TotalTime() - kShortOfTheEnd);
}

void Tweener::Play(bool resetTime) {
    if (resetTime) ResetTime(direction);
    paused_ = false;
    // Without a reset there may be nothing left to run; completion is then reported here, since
    // OnFrame returns before it reaches UpdateTime.
    if (!IsTweening()) onComplete();
}

void Tweener::PlayForward(bool resetTime) {
    direction = TweenerDirection::Forward;
    Play(resetTime);
}

void Tweener::PlayReverse(bool resetTime) {
    direction = TweenerDirection::Reverse;
    Play(resetTime);
}

void Tweener::Stop() {
    paused_ = true;
    ResetTime();
}

void Tweener::OnEnabled() {
    paused_ = true;
    if (playOnEnable == TweenerPlayOnEnable::Forward) PlayForward(resetTimeOnEnable);
    else if (playOnEnable == TweenerPlayOnEnable::Reverse) PlayReverse(resetTimeOnEnable);
    else if (playOnEnable == TweenerPlayOnEnable::KeepDirection) Play(resetTimeOnEnable);
}

void Tweener::OnFrame() {
    if (!IsTweening()) return;
    const engine::Clock& clock = engine::TheClock();
    const float delta = updateMode == TweenerUpdateMode::Unscaled ? clock.unscaledDelta : clock.delta;
    UpdateTime(direction == TweenerDirection::Reverse ? -delta : delta);
}

}  // namespace game
