/*
 * Listens to a slider while enabled and raises the event of each threshold whose range holds the
 * new value. A threshold remembers whether the last value was inside, which tells an entry from a
 * move within the range.
 */
#include "game/kit/ui/UISliderThresholdTrigger.h"

#include "engine/ui/widgets/Slider.h"

namespace game {

void UISliderThresholdTrigger::OnEnabled() {
    if (!_slider) _slider = Owner().Get<engine::Slider>();
    if (_slider) Listen(*_slider, _slider->changed, {this, &UISliderThresholdTrigger::OnValueChanged});
}

void UISliderThresholdTrigger::OnDisabled() {
    // The first change after enabling thus counts as an entry, even if the value never left the
    // range.
    for (SliderThreshold& threshold : _thresholds) threshold.WasInRange = false;
    StopListening();
}

void UISliderThresholdTrigger::OnValueChanged(float value) {
    for (SliderThreshold& threshold : _thresholds) {
        const bool inRange = value >= threshold._min && value <= threshold._max;
        const bool was = std::exchange(threshold.WasInRange, inRange);
        // For a range of 0.4 to 0.6, the values 0.5, 0.55, 0.7 and 0.5 fire on the first and last
        // with _fireOnce, and on all but 0.7 without it.
        if (inRange && !(threshold._fireOnce && was)) threshold.OnTriggered(value);
    }
}

}  // namespace game
