// Bars that show how far the combo has come.
#pragma once
#include "engine/motion/Curve.h"
#include "engine/motion/Tween.h"
#include "game/effects/combo/IComboProgress.h"
#include "game/kit/container/Injected.h"
#include "game/kit/signals/Listener.h"

namespace engine {
class CanvasGroup;
class Particles;
class RectBox;
class Sprite;
class SpriteRenderer;
}  // namespace engine

namespace game {

// Writes a number on a row of sprites, the units first, beginning at `first`; `end` follows the last digit.
void ShowDigits(const std::vector<engine::Ref<engine::SpriteRenderer>>& row, int number,
                const std::vector<engine::Ref<engine::Sprite>>& digits, engine::Ref<engine::Sprite> end, int first);

struct ComboGradient {
    engine::Color bottomColor{1, 0.5f, 0, 1}, middleColor{1, 0.8f, 0, 1}, topColor{1, 0.921569f, 0.015686f, 1};
    DESCRIBED(ComboGradient, bottomColor, middleColor, topColor)
};

enum class AnimationMode : int { None = 0, SmoothScroll = 1, Wave = 2, Pulse = 3 };
DESCRIBED_ENUM(AnimationMode, None, SmoothScroll, Wave, Pulse)

// A row of sprites that fills with the combo's progress, in a gradient that climbs with each stage. It can also write
// the streak on them. Their material is shaders/ComboFill.
class PerfectContinuity : public Listener, public Injected<PerfectContinuity> {
public:
    std::vector<engine::Ref<engine::Sprite>> _phase_1;  // 0 to 9, then what ends the number
    std::vector<engine::Ref<engine::SpriteRenderer>> _mainRendr;
    bool _centerAlign = false;
    engine::Color _unfilledColor;
    std::vector<ComboGradient> _colorGradients = BuiltInGradients();
    int _animatedGradientStartIndex = 2;
    AnimationMode _animationMode = AnimationMode::SmoothScroll;
    float _gradientAnimationSpeed = 0.5f, _gradientScale = 0.5f;
    float _waveAmplitude = 0.3f, _waveFrequency = 2, _pulseSpeed = 1.5f;
    engine::Curve _pulseCurve = engine::Curve::EaseInOut(0, 1);

    void Construct(IComboProgress* comboProgress) { _comboProgress = comboProgress; }
    void ShowPerfect(int count) const;  // below 1 clears it
    void FillProgress(float progress);  // 0 to 100
    void NextColorGradient();
    void SkipColorGradient();
    void ResetColorGradient();
    DESCRIBED(PerfectContinuity, _phase_1, _mainRendr, _centerAlign, _unfilledColor, (_colorGradients, Mark::Replaced),
              _animatedGradientStartIndex, _animationMode, _gradientAnimationSpeed, _gradientScale, _waveAmplitude,
              _waveFrequency, _pulseSpeed, _pulseCurve, ShowPerfect)

private:
    static std::vector<ComboGradient> BuiltInGradients();
    void OnCreated() override { unfilled_ = {_unfilledColor, _unfilledColor, _unfilledColor}; }
    void OnEnabled() override;
    void OnFrame() override;
    bool Scrolls() const { return static_cast<int>(_currentColorIndex) >= _animatedGradientStartIndex; }
    float ScrollSpeed() const;

    engine::Ref<IComboProgress> _comboProgress;
    ComboGradient unfilled_;
    std::size_t _currentColorIndex = 0;
    float _gradientOffset = 0;
    bool _isAtMaxGradient = false;
};

// Shows a value in two layers: a preview that jumps ahead, and a fill that catches up after a pause. It appears when
// the value rises and fades when that rests.
class ComboProgressBarEffect : public engine::Component, public Injected<ComboProgressBarEffect> {
public:
    engine::Ref<engine::Particles> _fillBarParticleSystem, _flashParticleSystem;
    float _maxValue = 100;
    std::vector<engine::Ref<engine::RectBox>> _fillBars, _previewBars;
    float _previewBarFillUpDuration = 0.05f, _fillBarWaitTime = 2;
    float _fillBarFillUpSpeed = 0.5f;  // bar lengths a second
    float _inactivityTimeBeforeFade = 1, _fadeOutDuration = 0.5f;

    void Construct(IValueProvider* provider) { provider_ = provider; }
    void ForceInitialUpdate() { lastValue_ = lastMax_ = -1; }
    DESCRIBED(ComboProgressBarEffect, _fillBarParticleSystem, _flashParticleSystem, _maxValue, _fillBars, _previewBars,
              _previewBarFillUpDuration, _fillBarWaitTime, _fillBarFillUpSpeed, _inactivityTimeBeforeFade,
              _fadeOutDuration)

private:
    struct Layer {
        std::vector<std::pair<engine::Ref<engine::RectBox>, float>> bars;  // with their full widths
        float value = 0;
        engine::Tween moving;
        void Set(float part);
    };

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override { StopMoving(); }
    engine::Routine PollForEver();
    void Poll();
    void Preview(float value);
    void StartFill(float target);
    void SetFill(float part);
    void StopMoving();

    engine::Ref<IValueProvider> provider_;
    engine::Ref<engine::CanvasGroup> group_;
    Layer fill_, preview_;
    engine::Tween fillWait_, fade_;
    float lastValue_ = -1, lastMax_ = -1;
    double lastActivity_ = -1, lastFlash_ = -1;
    bool isVisible_ = false;
};

}  // namespace game
