#pragma once
#include "engine/motion/Curve.h"
#include "engine/scene/Entity.h"

namespace game::tabbyfray {

// Something that stretches and shrinks to the beat.
class ScaleAnimationConfig final : public engine::Component {
public:
    engine::Ref<engine::Entity> targetTransform;  // its own object, unless it is set
    float minScaleY = 0.5f, maxScaleY = 1.5f, loopDuration = 1;
    engine::Curve scaleCurve;  // over 0..1; without keys two swells a loop
    DESCRIBED(ScaleAnimationConfig, targetTransform, minScaleY, maxScaleY, loopDuration, scaleCurve)

private:
    void OnCreated() override {
        if (!targetTransform) targetTransform = Owner();
    }
};

}  // namespace game::tabbyfray
