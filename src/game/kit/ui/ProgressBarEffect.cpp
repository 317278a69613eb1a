/*
 * Looks at the provider's value every frame and, when it has changed, moves the preview to the new
 * fraction and sets a time for the fill to follow. A further change before that time sets it anew,
 * so the fill waits for a pause. Both layers draw by scaling the widths that their bars had at
 * creation. Enabling or a new maximum ends both movements and begins from empty.
 */
#include "game/kit/ui/ProgressBarEffect.h"

#include "engine/base/math/Numbers.h"
#include "engine/motion/TweenValue.h"
#include "engine/time/Clock.h"
#include "engine/ui/RectBox.h"

namespace game {

using namespace engine;

void ProgressBarEffect::Layer::StoreOriginalWidths(const std::vector<Ref<RectBox>>& boxes) {
    for (const Ref<RectBox>& box : boxes) {
        if (box) bars.emplace_back(box, box->Width());
        else LogWarning("ProgressBarEffect: A bar in the list is missing.");
    }
    // Comes after the loop, as it overwrites the widths that the loop reads.
    Show(0);
}

void ProgressBarEffect::Layer::Show(float fraction) {
    shown = fraction;
    for (const auto& [box, width] : bars) {
        if (box) box->SetWidth(width * fraction);
    }
}

void ProgressBarEffect::OnCreated() {
    const Ref<Entity>& source = _currentValueProviderObject;
    _currentValueProvider = source ? source->Get<IValueProvider>() : nullptr;
    if (!_currentValueProvider) {
        LogError(source ? "ProgressBarEffect: The assigned CurrentValueProviderObject '" + source->name +
                              "' does not have an IValueProvider component."
                        : "ProgressBarEffect: CurrentValueProviderObject is not assigned. It needs an object with an "
                          "IValueProvider component.");
        // Returns before the widths are stored, so the bars keep the size they have.
        return SetEnabled(false);
    }
    fill_.StoreOriginalWidths(_fillBars);
    preview_.StoreOriginalWidths(_previewBars);
}

// OnFrame calls this too when it begins anew. The bars stay as last drawn; only the movements and
// the pending start of the fill are dropped.
void ProgressBarEffect::OnDisabled() {
    fill_.move.Kill();
    preview_.move.Kill();
    fillAt_.reset();
}

void ProgressBarEffect::SetMaxValue(float newMaxValue) {
    if (newMaxValue <= 0) return LogError("ProgressBarEffect: MaxValue must be greater than 0.");
    _maxValue = newMaxValue;
    // No valid maximum equals -1, so the next frame begins anew even if the same maximum is set
    // again.
    _lastCheckedMaxValue = -1;
}

void ProgressBarEffect::OnFrame() {
    if (!_currentValueProvider) return;
    // Stores the present maximum while comparing it with the one before, so a direct change of
    // _maxValue is noticed as well.
    const bool beginsAnew = !NearlyEqual(std::exchange(_lastCheckedMaxValue, _maxValue), _maxValue);
    if (beginsAnew) {
        OnDisabled();
        fill_.Show(0);
        preview_.Show(0);
    }
    if (const float value = _currentValueProvider->Value(); beginsAnew || !NearlyEqual(value, _lastCheckedValue)) {
        _lastCheckedValue = value;
        // With a maximum of 100, a value of 150 gives 1 and one of -5 gives 0.
        _targetNormalizedValue = std::clamp(value / _maxValue, 0.0f, 1.0f);
        Move(preview_, _previewBarFillUpDuration);
        // With the default durations a change at 10 lets the fill start at 12.05.
        fillAt_ = TheClock().time + _previewBarFillUpDuration + _fillBarWaitTime;
    }
    if (!fillAt_ || TheClock().time < *fillAt_) return;
    fillAt_.reset();
    // At a speed of 0.5, going from 0.8 to 0.3 takes one second. A speed of 0 gives no duration,
    // and Move then jumps.
    Move(fill_, _fillBarFillUpSpeed > 0 ? std::abs(_targetNormalizedValue - fill_.shown) / _fillBarFillUpSpeed : 0);
}

void ProgressBarEffect::Move(Layer& layer, float seconds) {
    layer.move.Kill();
    if (seconds <= 0) return layer.Show(_targetNormalizedValue);
    // Starts from what is shown, so a movement cut short goes on from there. The layer may be
    // captured by reference because it is a member of this component.
    layer.move = TweenOf<float>(
                     *this, [&layer] { return layer.shown; }, [&layer](const float& part) { layer.Show(part); },
                     _targetNormalizedValue, seconds)
                     .SetEase(Ease::Linear);
}

}  // namespace game
