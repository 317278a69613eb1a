#pragma once
#include "game/kit/signals/Listener.h"

namespace engine {
class Slider;
}

namespace game {

struct SliderThreshold {
    float _min = 0, _max = 0;  // both included
    bool _fireOnce = true;     // on entering the range, not with every value in it
    engine::Event<float> OnTriggered;
    bool WasInRange = false;
    DESCRIBED(SliderThreshold, _min, _max, _fireOnce, OnTriggered)
};

// Raises events when a slider's value comes into given ranges.
class UISliderThresholdTrigger : public Listener {
public:
    engine::Ref<engine::Slider> _slider;  // none: the one beside it
    std::vector<SliderThreshold> _thresholds;
    DESCRIBED(UISliderThresholdTrigger, _slider, _thresholds)

private:
    void OnEnabled() override;
    void OnDisabled() override;
    void OnValueChanged(float value);
};

}  // namespace game
