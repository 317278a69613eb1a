#pragma once
#include "engine/scene/Component.h"

namespace engine {
class ScrollView;
}  // namespace engine

namespace game {

// Shifts its box a little against the scrolling of the list, so that it seems to lie deeper.
class ParallaxImage : public engine::Component {
public:
    float _parallaxSpeed = 0.02f, _offsetMin = -20, _offsetMax = 5;

    void ApplyParallax();
    bool IsAtScreenCenter(float threshold) const { return std::abs(AboveCenter()) < threshold; }
    void SetParallaxSpeed(float speed) { _parallaxSpeed = std::clamp(speed, 0.0f, 1.0f); }
    void ResetPosition();
    DESCRIBED(ParallaxImage, _parallaxSpeed, _offsetMin, _offsetMax)

private:
    void OnCreated() override;
    void OnFirstFrame() override;
    float AboveCenter() const;

    engine::Ref<engine::ScrollView> scrollRect_;
    engine::Vec2 initialPosition_{0};
};

}  // namespace game
