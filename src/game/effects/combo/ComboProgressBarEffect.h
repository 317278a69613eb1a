#pragma once
#include "engine/motion/Tween.h"
#include "game/kit/container/Injected.h"
#include "game/kit/ui/IValueProvider.h"

namespace engine {
class CanvasGroup;
class Particles;
class RectBox;
}  // namespace engine

namespace game {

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
