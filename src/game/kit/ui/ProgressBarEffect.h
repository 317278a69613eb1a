#pragma once
#include "engine/motion/Tween.h"
#include "engine/scene/Component.h"
#include "game/kit/ui/IValueProvider.h"

namespace engine {
class RectBox;
}

namespace game {

// Shows a value as two layers of bars: the preview follows it at once, and the fill catches up when it has been quiet
// for a while. The gap between them is the latest gain or loss. A bar is full at the width it has when this is created.
class ProgressBarEffect : public engine::Component {
public:
    engine::Ref<engine::Entity> _currentValueProviderObject;  // carries an IValueProvider
    float _maxValue = 100;
    std::vector<engine::Ref<engine::RectBox>> _fillBars, _previewBars;
    float _previewBarFillUpDuration = 0.05f;
    float _fillBarWaitTime = 2;
    float _fillBarFillUpSpeed = 0.5f;  // full widths a second; 0: at once

    void SetMaxValue(float newMaxValue);  // the bars begin anew from empty
    DESCRIBED(ProgressBarEffect, _currentValueProviderObject, _maxValue, _fillBars, _previewBars,
              _previewBarFillUpDuration, _fillBarWaitTime, _fillBarFillUpSpeed, SetMaxValue)

private:
    struct Layer {
        std::vector<std::pair<engine::Ref<engine::RectBox>, float>> bars;  // with their full widths
        float shown = 0;
        engine::Tween move;

        void StoreOriginalWidths(const std::vector<engine::Ref<engine::RectBox>>& boxes);
        void Show(float fraction);
    };

    void OnCreated() override;
    void OnEnabled() override { _lastCheckedMaxValue = -1; }
    void OnDisabled() override;
    void OnFrame() override;
    void Move(Layer& layer, float seconds);

    engine::Ref<IValueProvider> _currentValueProvider;
    Layer fill_, preview_;
    float _lastCheckedValue = -1, _lastCheckedMaxValue = -1, _targetNormalizedValue = 0;
    std::optional<double> fillAt_;  // when the fill begins to catch up, on the game's clock
};

}  // namespace game
