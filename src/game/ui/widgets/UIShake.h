#pragma once
#include "engine/base/math/Math.h"
#include "engine/scene/Component.h"

namespace engine {
class RectBox;
}

namespace game {

// Shakes boxes of the interface with noise that dies away, and puts them back as they were.
class UIShake : public engine::Component {
public:
    float shakeDuration = 0.5f, shakeFrequency = 5;
    float positionAmount = 30, rotationAmount = 5, scaleAmount = 0.05f;
    float dampingSpeed = 2;  // 2: it is still after half of its time
    bool shakeAllChildren = false;
    std::vector<engine::Ref<engine::RectBox>> targetRectTransforms;

    void Shake(float duration, float posAmount, float rotAmount, float zoomAmt, float frequency, float damping);
    void StartShake();
    void StopShake();
    DESCRIBED(UIShake, shakeDuration, shakeFrequency, positionAmount, rotationAmount, scaleAmount, dampingSpeed,
              shakeAllChildren, targetRectTransforms, StartShake, StopShake)

private:
    struct Rest {
        engine::Ref<engine::RectBox> box;
        engine::Vec2 position;
        engine::Vec3 angles, scale;
    };
    void OnDisabled() override { StopShake(); }
    void TakeTargets();
    void Displace(float strength) const;
    engine::Routine Run();

    std::vector<Rest> rests_;  // while it shakes
    engine::Started shake_;
};

}  // namespace game
