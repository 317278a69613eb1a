#pragma once
#include "engine/base/math/Math.h"
#include "engine/scene/Component.h"

namespace game::tamborel {

// Shakes its camera by noise, the more the higher the amount, which sinks by itself.
class CameraShakeV2 final : public engine::Component {
public:
    engine::Vec3 maximumTranslationShake{0.2f};  // units
    engine::Vec3 maximumAngularShake{5};         // degrees
    float shakeFrequency = 20, shakeSmoothingExponent = 2, shakeRecoverPerSecond = 1;
    float currentShakeAmount = 0;  // 0 to 1

    void DoCameraShake(float shakeAmount) { currentShakeAmount = shakeAmount; }
    float SmoothShakeToApply() const { return std::pow(currentShakeAmount, shakeSmoothingExponent); }
    DESCRIBED(CameraShakeV2, maximumTranslationShake, maximumAngularShake, shakeFrequency, shakeSmoothingExponent,
              shakeRecoverPerSecond)

private:
    void OnCreated() override;
    void OnFrame() override;
    float seed = 0;
    engine::Vec3 originalLocalPosition{0};
    engine::Quat originalLocalRotation{1, 0, 0, 0};
};

}  // namespace game::tamborel
