/*
 * Draws combo progress in two independent ways. PerfectContinuity is driven by events: they move
 * its stage index and fill, which it writes as shader values on a row of sprites, and each frame
 * it scrolls the gradient of the higher stages. ComboProgressBarEffect polls a value provider
 * instead; a changed value moves the preview layer at once and, after a wait, the fill layer. Its
 * polling routine also fades the group out once the value has rested.
 */
#include "game/effects/combo/ComboBars.h"

#include "engine/draw/SpriteRenderer.h"
#include "engine/motion/Sequence.h"
#include "engine/time/Clock.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/UiTweens.h"
#include "game/effects/Showing.h"
#include "game/kit/logging/LogV2.h"

namespace game {
namespace {

constexpr float VALUE_CHANGE_THRESHOLD = 0.001f;
constexpr double UPDATE_INTERVAL_SECONDS = 0.016, INACTIVITY_CHECK_INTERVAL_SECONDS = 0.1, FLASH_COOLDOWN_SECONDS = 0.1;
constexpr int MAX_PARTICLES_PER_EMIT = 1, kSortingOrder = 11;
constexpr float kMostOffset = 100;

bool Differ(float a, float b) { return std::abs(a - b) > VALUE_CHANGE_THRESHOLD; }

}  // namespace

// Takes digits from the low end: 120 from place 0 gives 0, 2, 1, then the end sprite, then blanks.
// Places before `first` are blanked, and a negative `first` acts as 0. A number of 0 or less
// writes no digit. Digits that do not fit the row are dropped from the high end.
void ShowDigits(const std::vector<engine::Ref<engine::SpriteRenderer>>& row, int number,
                const std::vector<engine::Ref<engine::Sprite>>& digits, engine::Ref<engine::Sprite> end, int first) {
    for (const auto& place : row) {
        if (first-- > 0) place->sprite = nullptr;
        else if (number > 0)
            place->sprite = digits.at(static_cast<std::size_t>(std::exchange(number, number / 10) % 10));
        else place->sprite = std::exchange(end, nullptr);
    }
}

std::vector<ComboGradient> PerfectContinuity::BuiltInGradients() {
    // The empty first entry takes the default colors of ComboGradient. The order is the order of
    // the stages.
    return {{},
            {{0, 1, 0}, {0, 1, 0.5f}, {0, 1, 1}},
            {{0, 0.5f, 1}, {0.5f, 0.25f, 1}, {1, 0, 1}},
            {{1, 0, 0.5f}, {1, 0.3f, 0.3f}, {1, 0, 0}},
            {{0.5f, 0, 1}, {0.8f, 0.2f, 0.8f}, {1, 0.5f, 0}}};
}

void PerfectContinuity::OnEnabled() {
    // Listening needs the provider as an engine object; one that is missing or of another kind
    // leaves the row unconnected.
    auto* source = dynamic_cast<engine::Object*>(_comboProgress.Get());
    if (!source) return;
    Listen(*source, _comboProgress->OnProgressChanged, {this, &PerfectContinuity::FillProgress});
    Listen(*source, _comboProgress->OnGradientAdvanced, {this, &PerfectContinuity::NextColorGradient});
    Listen(*source, _comboProgress->OnGradientSkipped, {this, &PerfectContinuity::SkipColorGradient});
    Listen(*source, _comboProgress->OnProgressReset, {this, &PerfectContinuity::ResetColorGradient});
    FillProgress(_comboProgress->CurrentProgress());
}

void PerfectContinuity::ShowPerfect(int count) const {
    // Larger counts leave the last number standing.
    if (count > 9999) return;
    // Centering halves the places left over: 120 in a row of 5 leaves 2, so the units go to place
    // 1. The end sprite is not counted.
    const int spare = static_cast<int>(_mainRendr.size()) - static_cast<int>(std::to_string(count).size());
    const bool hasEnd = count > 0 && _phase_1.size() > 10;
    ShowDigits(_mainRendr, count, _phase_1, hasEnd ? _phase_1[10] : nullptr, _centerAlign ? spare / 2 : 0);
}

void PerfectContinuity::FillProgress(float progress) {
    if (_colorGradients.empty()) return LogV2::LogWarning("No color gradients defined!");
    // The gradient list can be replaced by a shorter one, so the index is pulled back into range
    // before use.
    _currentColorIndex = std::min(_currentColorIndex, _colorGradients.size() - 1);
    const ComboGradient& filled = _colorGradients[_currentColorIndex];
    for (const auto& renderer : _mainRendr) {
        if (!renderer) continue;
        engine::ShaderValues& values = renderer->values;
        // Progress of 35 fills 0.35 of the row. Once the last gradient is finished the row stays
        // full, whatever progress says.
        values.Set("_FillAmount", _isAtMaxGradient ? 1 : Clamp01(progress / 100));
        values.Set("_FillColorBottom", filled.bottomColor);
        values.Set("_FillColorMiddle", filled.middleColor);
        values.Set("_FillColorTop", filled.topColor);
        values.Set("_UnfilledColorBottom", unfilled_.bottomColor);
        values.Set("_UnfilledColorMiddle", unfilled_.middleColor);
        values.Set("_UnfilledColorTop", unfilled_.topColor);
        values.Set("_GradientOffset", Scrolls() ? _gradientOffset : 0);
        values.Set("_GradientScale", _gradientScale);
    }
}

// Moves the state only; the new colors show at the next FillProgress. The current gradient must be
// copied before the index advances.
void PerfectContinuity::NextColorGradient() {
    if (_currentColorIndex >= _colorGradients.size()) return;
    unfilled_ = _colorGradients[_currentColorIndex];  // the finished stage stays behind the next one
    SkipColorGradient();
}

// Leaves the unfilled colors as they are. On the last gradient there is nowhere to climb, so the
// row is marked as full instead.
void PerfectContinuity::SkipColorGradient() {
    if (_currentColorIndex + 1 < _colorGradients.size()) ++_currentColorIndex;
    else _isAtMaxGradient = true;
}

void PerfectContinuity::ResetColorGradient() {
    _currentColorIndex = 0;
    _gradientOffset = 0;
    unfilled_ = {_unfilledColor, _unfilledColor, _unfilledColor};
    _isAtMaxGradient = false;
    // Must come last, since it paints from the fields reset above; with the flag still set it
    // would draw a full row.
    FillProgress(0);
}

float PerfectContinuity::ScrollSpeed() const {
    const auto time = static_cast<float>(engine::TheClock().time);
    switch (_animationMode) {
        case AnimationMode::SmoothScroll: return _gradientAnimationSpeed;
        // The speed itself swings through zero, so the gradient drifts back and forth: at
        // amplitude 0.3 it runs between -0.3 and 0.3.
        case AnimationMode::Wave: return std::sin(time * _waveFrequency) * _waveAmplitude;
        // The fraction restarts the curve _pulseSpeed times a second.
        case AnimationMode::Pulse: return _pulseCurve.At(glm::fract(time * _pulseSpeed)) * _gradientAnimationSpeed;
        default: return 0;
    }
}

void PerfectContinuity::OnFrame() {
    if (!Scrolls()) return;
    // The remainder keeps the offset small, so that a long round does not cost it float precision.
    // At 0.5 a second it wraps after 200 seconds.
    _gradientOffset = std::fmod(_gradientOffset + ScrollSpeed() * engine::TheClock().delta, kMostOffset);
    for (const auto& renderer : _mainRendr) {
        if (renderer) renderer->values.Set("_GradientOffset", _gradientOffset);
    }
}

// --- preview and fill

void ComboProgressBarEffect::Layer::Set(float part) {
    // The part scales each bar's recorded full width, not its present one: 0.25 of a bar 200 wide
    // is 50.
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
        _fillBarParticleSystem->rate = 0;
        _fillBarParticleSystem->limit = MAX_PARTICLES_PER_EMIT;
    }
    // Full widths are read here, before the first poll shrinks the bars to 0. A missing bar keeps
    // an entry that Set skips.
    for (const auto& bar : _fillBars) fill_.bars.emplace_back(bar, bar ? bar->Width() : 0);
    for (const auto& bar : _previewBars) preview_.bars.emplace_back(bar, bar ? bar->Width() : 0);
}

void ComboProgressBarEffect::OnEnabled() {
    // Forgets the last value and maximum, so the first poll starts the layers afresh after every
    // enabling.
    ForceInitialUpdate();
    Start(PollForEver());
}

engine::Routine ComboProgressBarEffect::PollForEver() {
    while (provider_) {
        Poll();
        const bool rests = engine::TheClock().time - lastActivity_ >= _inactivityTimeBeforeFade;
        // An active fade is left to finish rather than restarted at each poll. Visibility ends
        // only when it completes, so a fade killed by a new value still counts as visible.
        if (isVisible_ && rests && !fade_.Active()) {
            fade_ =
                engine::FadeTo(*group_, 0, _fadeOutDuration).SetEase(engine::Ease::Linear).OnComplete({*this, [this] {
                                                                                                           isVisible_ =
                                                                                                               false;
                                                                                                       }});
        }
        // Polls faster while hidden, so that a new value brings the bar up promptly.
        co_await engine::Seconds(isVisible_ ? INACTIVITY_CHECK_INTERVAL_SECONDS : UPDATE_INTERVAL_SECONDS);
    }
}

void ComboProgressBarEffect::Poll() {
    const float value = provider_->Value();
    // A new maximum makes the drawn parts meaningless, so both layers restart from 0. lastValue_
    // is left alone: after ForceInitialUpdate it is still -1, and the next poll then handles the
    // value as new and shows the bar.
    if (Differ(_maxValue, lastMax_)) {
        lastMax_ = _maxValue;
        StopMoving();
        preview_.Set(0);
        fill_.Set(0);
        return Preview(value);
    }
    if (!Differ(value, lastValue_)) return;
    lastValue_ = value;
    // Any change to a positive value, even downward, shows the bar and restarts the rest period. A
    // fall to zero only moves the layers.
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
    // Each new value restarts the wait, so the fill sets off only once values have paused. A fill
    // already moving goes on to its old target until then.
    fillWait_.Kill();
    fillWait_ = engine::After(seconds + _fillBarWaitTime, {*this, [this, target] { StartFill(target); }});
}

void ComboProgressBarEffect::StartFill(float target) {
    if (!Differ(fill_.value, target)) return;
    fill_.moving.Kill();
    fill_.moving = engine::TweenOf<float>(
                       *this, [this] { return fill_.value; }, [this](const float& part) { SetFill(part); }, target,
                       std::abs(target - fill_.value) / _fillBarFillUpSpeed)
                       .SetEase(engine::Ease::Linear);
}

void ComboProgressBarEffect::SetFill(float part) {
    // Tiny steps are dropped without being stored, so they add up until one is large enough to
    // draw.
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
    // The wait belongs here too: left running, it would start a fill toward an outdated target.
    for (engine::Tween* tween : {&preview_.moving, &fill_.moving, &fillWait_, &fade_}) tween->Kill();
}

}  // namespace game
