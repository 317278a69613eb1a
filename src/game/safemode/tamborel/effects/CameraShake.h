#pragma once
#include "engine/motion/Ease.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Component.h"

namespace engine {
class Camera;
}

namespace game::tamborel {

// The older shake: the camera zooms in and out once.
class CameraShake final : public engine::Component {
public:
    engine::Ref<engine::Camera> _camera;
    float _intensity = 0.05f, _duration = 0.4f, _durationScale = 0.5f;
    engine::Ease _ease = engine::Ease::OutQuad;
    float _overshoot = 1.70158f, _period = 0;

    void SetDuration(float duration) { _duration = duration; }
    void Shake();
    DESCRIBED(CameraShake, _camera, _intensity, _duration, _durationScale, _ease, _overshoot, _period, Shake)

private:
    void OnCreated() override;
    void OnFrame() override;
    engine::Tween _cameraTween;
    float _cameraOrthoSize = 0;
};

}  // namespace game::tamborel
