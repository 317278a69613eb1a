#pragma once
#include "engine/motion/Curve.h"
#include "game/effects/combo/IComboProgress.h"
#include "game/kit/container/Injected.h"
#include "game/kit/signals/Listener.h"

namespace engine {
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

}  // namespace game
