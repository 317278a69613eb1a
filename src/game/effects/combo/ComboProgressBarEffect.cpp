/*
 * Polls a value provider and animates a two-layer bar from it. Poll notices a change and calls
 * Preview, which moves the preview layer at once and sets a timer for StartFill; from there
 * SetFill moves the fill step by step, with particles and flashes. PollForEver also fades the
 * group out once the value has rested. The provider has to be set before OnCreated, which
 * otherwise turns the object off.
 */
#include "game/effects/combo/ComboProgressBarEffect.h"

#include "engine/motion/Sequence.h"
#include "engine/time/Clock.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/UiTweens.h"
#include "game/effects/Showing.h"

namespace game {
namespace {

constexpr float VALUE_CHANGE_THRESHOLD = 0.001f;

constexpr double UPDATE_INTERVAL_SECONDS = 0.016, INACTIVITY_CHECK_INTERVAL_SECONDS = 0.1, FLASH_COOLDOWN_SECONDS = 0.1;

constexpr int MAX_PARTICLES_PER_EMIT = 1, kSortingOrder = 11;

bool Differ(float a, float b) { return std::abs(a - b) > VALUE_CHANGE_THRESHOLD; }

}  // namespace

void ComboProgressBarEffect::Layer::Set(float part) {
    value = part;
    for (const auto& [bar, width] : bars) {
        if (bar) bar->SetWidth(width * part);
    }
}

void ComboProgressBarEffect::OnCreated() {
    if (!provider_) {
        for (const auto& bar : _fillBars) Show(bar, false);
        return Owner().SetActive(false);
    }
    group_ = Owner().GetOrAdd<engine::CanvasGroup>();
    group_->alpha = 0;
    if (auto* canvas = Owner().Get<engine::Canvas>()) canvas->sortingOrder = kSortingOrder;
    if (_fillBarParticleSystem) {
        // With no rate of its own, the system gives particles through the Emit calls in SetFill.
        _fillBarParticleSystem->rate = 0;
        _fillBarParticleSystem->limit = MAX_PARTICLES_PER_EMIT;
    }
    // The full widths have to be read before the first Layer::Set, which scales the bars from
    // them. An empty entry is kept with width 0 and passed over later.
    for (const auto& bar : _fillBars) fill_.bars.emplace_back(bar, bar ? bar->Width() : 0);
    for (const auto& bar : _previewBars) preview_.bars.emplace_back(bar, bar ? bar->Width() : 0);
}

void ComboProgressBarEffect::OnEnabled() {
    ForceInitialUpdate();
    Start(PollForEver());
}

engine::Routine ComboProgressBarEffect::PollForEver() {
    while (provider_) {
        Poll();
        const bool rests = engine::TheClock().time - lastActivity_ >= _inactivityTimeBeforeFade;
        // A fade lasts over several checks, so one that is running must not be started again.
        if (isVisible_ && rests && !fade_.Active()) {
            fade_ =
                engine::FadeTo(*group_, 0, _fadeOutDuration).SetEase(engine::Ease::Linear).OnComplete({*this, [this] {
                                                                                                           isVisible_ =
                                                                                                               false;
                                                                                                       }});
        }
        co_await engine::Seconds(isVisible_ ? INACTIVITY_CHECK_INTERVAL_SECONDS : UPDATE_INTERVAL_SECONDS);
    }
}

void ComboProgressBarEffect::Poll() {
    const float value = provider_->Value();
    // A new maximum makes the old parts meaningless, so both layers start again from 0. lastValue_
    // is left alone: after ForceInitialUpdate it is still -1, and the next poll can show the bar.
    if (Differ(_maxValue, lastMax_)) {
        lastMax_ = _maxValue;
        StopMoving();
        preview_.Set(0);
        fill_.Set(0);
        return Preview(value);
    }
    if (!Differ(value, lastValue_)) return;
    lastValue_ = value;
    // A change to 0 still moves the layers below, but it neither shows the bar nor puts off its
    // fade.
    if (value > 0) {
        fade_.Kill();
        group_->alpha = 1;
        isVisible_ = true;
        lastActivity_ = engine::TheClock().time;
    }
    Preview(value);
}

void ComboProgressBarEffect::Preview(float value) {
    const float target = Clamp01(value / _maxValue);
    const float seconds = std::max(0.0f, _previewBarFillUpDuration);
    preview_.moving.Kill();
    preview_.moving = engine::TweenOf<float>(
                          *this, [this] { return preview_.value; }, [this](const float& part) { preview_.Set(part); },
                          target, seconds)
                          .SetEase(engine::Ease::Linear);
    fillWait_.Kill();
    // Each change restarts the wait, so quick changes are caught up in one movement. By default
    // the fill starts 0.05 + 2 = 2.05 seconds after the last one.
    fillWait_ = engine::After(seconds + _fillBarWaitTime, {*this, [this, target] { StartFill(target); }});
}

void ComboProgressBarEffect::StartFill(float target) {
    if (!Differ(fill_.value, target)) return;
    fill_.moving.Kill();
    // The time follows the distance: from 0.2 to 0.7 at a speed of 0.5 takes 1 second. The speed
    // must not be 0.
    fill_.moving = engine::TweenOf<float>(
                       *this, [this] { return fill_.value; }, [this](const float& part) { SetFill(part); }, target,
                       std::abs(target - fill_.value) / _fillBarFillUpSpeed)
                       .SetEase(engine::Ease::Linear);
}

void ComboProgressBarEffect::SetFill(float part) {
    // Steps are measured from the last part that was set, so tiny ones add up until they pass the
    // threshold.
    if (!Differ(part, fill_.value)) return;
    fill_.Set(part);
    if (_fillBarParticleSystem && part > 0) _fillBarParticleSystem->Emit(MAX_PARTICLES_PER_EMIT);
    const double now = engine::TheClock().time;
    if (!_flashParticleSystem || now - lastFlash_ <= FLASH_COOLDOWN_SECONDS) return;
    lastFlash_ = now;
    StopAndClear(_flashParticleSystem);
    _flashParticleSystem->Play();
}

void ComboProgressBarEffect::StopMoving() {
    // The wait has to stop too, or a pending StartFill would move the fill to an outdated target.
    for (engine::Tween* tween : {&preview_.moving, &fill_.moving, &fillWait_, &fade_}) tween->Kill();
}

}  // namespace game
