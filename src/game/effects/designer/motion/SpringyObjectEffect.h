#pragma once
#include "engine/motion/Curve.h"

namespace game {

class SpringEffectManager;

// An image that grows and takes a tint near a press. At rest it is disabled.
class SpringyObjectEffect : public engine::Component {
public:
    engine::Vec3 directionAtMaxPress{0, -100, 0};
    engine::Vec3 minScaleAtMaxPress{1}, maxScaleAtMaxPress{1.2f};
    engine::Gradient colorGradientAtMaxPress{{{0, {1, 0, 0, 1}}, {1, {0, 0, 1, 1}}}};
    float springStiffness = 200;
    engine::Curve directionMapping = engine::Curve::Straight(0, 1);
    engine::Curve scaleMapping = engine::Curve::Straight(0, 1), colorMapping = engine::Curve::Straight(0, 1);
    float maxAllowedDeltaTime = 0.0333f;

    void SetManager(SpringEffectManager* manager) { _myManager = manager; }
    // Where the press would push it. The object itself stays where it is.
    engine::Vec3 TargetLocalPosition() const;
    DESCRIBED(SpringyObjectEffect, directionAtMaxPress, (directionMapping, Mark::Replaced), minScaleAtMaxPress,
              maxScaleAtMaxPress, (colorGradientAtMaxPress, Mark::Replaced), springStiffness,
              (scaleMapping, Mark::Replaced), (colorMapping, Mark::Replaced), maxAllowedDeltaTime)

private:
    struct Drawn {
        engine::Vec3 scale;
        engine::Color tint;
    };
    void OnCreated() override;
    void OnFrame() override;
    std::optional<float> PressStrength() const;  // none out of reach

    engine::Ref<SpringEffectManager> _myManager;
    engine::Vec3 _originalLocalScale{1}, push_{0};
    engine::Color _originalColor;
    std::optional<Drawn> drawn_;  // for this press
};

}  // namespace game
