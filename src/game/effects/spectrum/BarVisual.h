#pragma once
#include "engine/motion/Curve.h"
#include "game/kit/signals/Listener.h"

namespace engine {
class SpriteRenderer;
}  // namespace engine

namespace game {

// One bar of the tap equalizer: bounces up and back, and lights up in the colour of the mood meanwhile.
class BarVisual : public Listener {
public:
    float _minBounceDuration = 0.3f, _maxBounceDuration = 0.5f;
    engine::Curve _scaleCurve{{{0, 0}, {0.2f, 1}, {1, 0}}};
    float _minOpacity = 0.3f, _maxOpacity = 1;
    engine::Color _baseColor, _highlightColor{1, 0.92156863f, 0.015686275f, 1};

    void TriggerBounce(float heightMultiplier);
    void SetContainerAlpha(float alpha);
    void UpdateColorAndOpacity() const;
    DESCRIBED(BarVisual, _minBounceDuration, _maxBounceDuration, _scaleCurve, _minOpacity, _maxOpacity, _baseColor,
              _highlightColor)

private:
    void OnCreated() override;
    void OnEnabled() override { Listen(MessageBusType::MoodColorChange, {this, &BarVisual::OnMoodColor}); }
    void OnFrame() override;
    void OnMoodColor(const Message& message);

    engine::Ref<engine::SpriteRenderer> sprite_;
    engine::Vec3 restScale_{1};
    float _containerAlpha = 1, _currentBounceOpacity = 0;
    float peak_ = 1, timer_ = 0, duration_ = 0;  // of the bounce; no duration at rest
};

}  // namespace game
