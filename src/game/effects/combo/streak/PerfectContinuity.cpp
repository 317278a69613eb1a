/*
 * Writes the streak as digits on a row of sprites and hands fill, gradient colours and scroll
 * offset to their shader values. Events from the progress source drive the fill and the climb
 * through the gradients, which share the colour index, the unfilled colours and the flag for the
 * top stage. Advancing or skipping changes only that state, and the new colours reach the sprites
 * with the next FillProgress.
 */
#include "game/effects/combo/streak/PerfectContinuity.h"

#include "engine/draw/SpriteRenderer.h"
#include "engine/time/Clock.h"
#include "game/effects/Showing.h"
#include "game/kit/logging/LogV2.h"

namespace game {
namespace {

constexpr float kMostOffset = 100;

}  // namespace

// With 120, first 1 and five places, the row becomes blank, 0, 2, 1, end. Zero writes no digit,
// and digits beyond the row are dropped from the highest down. The digit list must cover 0 to 9,
// since at() throws otherwise.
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
    return {{},
            {{0, 1, 0}, {0, 1, 0.5f}, {0, 1, 1}},
            {{0, 0.5f, 1}, {0.5f, 0.25f, 1}, {1, 0, 1}},
            {{1, 0, 0.5f}, {1, 0.3f, 0.3f}, {1, 0, 0}},
            {{0.5f, 0, 1}, {0.8f, 0.2f, 0.8f}, {1, 0.5f, 0}}};
}

void PerfectContinuity::OnEnabled() {
    auto* source = dynamic_cast<engine::Object*>(_comboProgress.Get());
    // Without a source that is an engine object nothing is listened to, but ShowPerfect still
    // works.
    if (!source) return;
    Listen(*source, _comboProgress->OnProgressChanged, {this, &PerfectContinuity::FillProgress});
    Listen(*source, _comboProgress->OnGradientAdvanced, {this, &PerfectContinuity::NextColorGradient});
    Listen(*source, _comboProgress->OnGradientSkipped, {this, &PerfectContinuity::SkipColorGradient});
    Listen(*source, _comboProgress->OnProgressReset, {this, &PerfectContinuity::ResetColorGradient});
    // Takes over progress made before the listeners were in place.
    FillProgress(_comboProgress->CurrentProgress());
}

void PerfectContinuity::ShowPerfect(int count) const {
    // A larger count leaves the number already on the row.
    if (count > 9999) return;
    // Six places and 120 leave 3 spare, so a centred number begins at place 1. The end sprite is
    // not counted in this.
    const int spare = static_cast<int>(_mainRendr.size()) - static_cast<int>(std::to_string(count).size());
    const bool hasEnd = count > 0 && _phase_1.size() > 10;
    ShowDigits(_mainRendr, count, _phase_1, hasEnd ? _phase_1[10] : nullptr, _centerAlign ? spare / 2 : 0);
}

void PerfectContinuity::FillProgress(float progress) {
    if (_colorGradients.empty()) return LogV2::LogWarning("No color gradients defined!");
    // The empty test above has to come first, because size() - 1 would wrap round on an empty
    // list.
    _currentColorIndex = std::min(_currentColorIndex, _colorGradients.size() - 1);
    const ComboGradient& filled = _colorGradients[_currentColorIndex];
    for (const auto& renderer : _mainRendr) {
        if (!renderer) continue;
        engine::ShaderValues& values = renderer->values;
        // The top stage stays full whatever the progress. Below it, 45 becomes 0.45.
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

void PerfectContinuity::NextColorGradient() {
    if (_currentColorIndex >= _colorGradients.size()) return;
    unfilled_ = _colorGradients[_currentColorIndex];  // the finished stage stays behind the next one
    SkipColorGradient();
}

// Leaves the unfilled colours alone, unlike NextColorGradient. With five gradients, four steps
// reach the last and a fifth sets the flag.
void PerfectContinuity::SkipColorGradient() {
    if (_currentColorIndex + 1 < _colorGradients.size()) ++_currentColorIndex;
    else _isAtMaxGradient = true;
}

void PerfectContinuity::ResetColorGradient() {
    _currentColorIndex = 0;
    _gradientOffset = 0;
    unfilled_ = {_unfilledColor, _unfilledColor, _unfilledColor};
    _isAtMaxGradient = false;
    // Comes last because it sends the state reset above to the sprites.
    FillProgress(0);
}

float PerfectContinuity::ScrollSpeed() const {
    const auto time = static_cast<float>(engine::TheClock().time);
    switch (_animationMode) {
        case AnimationMode::SmoothScroll: return _gradientAnimationSpeed;
        // The speed swings between plus and minus the amplitude, so the gradient drifts back and
        // forth.
        case AnimationMode::Wave: return std::sin(time * _waveFrequency) * _waveAmplitude;
        case AnimationMode::Pulse: return _pulseCurve.At(glm::fract(time * _pulseSpeed)) * _gradientAnimationSpeed;
        default: return 0;
    }
}

void PerfectContinuity::OnFrame() {
    if (!Scrolls()) return;
    // Wrapping keeps the offset within 100 either way, so a long scroll does not wear down float
    // precision.
    _gradientOffset = std::fmod(_gradientOffset + ScrollSpeed() * engine::TheClock().delta, kMostOffset);
    for (const auto& renderer : _mainRendr) {
        if (renderer) renderer->values.Set("_GradientOffset", _gradientOffset);
    }
}

}  // namespace game
