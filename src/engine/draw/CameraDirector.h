#pragma once
#include "engine/motion/Ease.h"
#include "engine/scene/Entity.h"

namespace engine {

class CameraRig;

// Moves the camera on its object to the chosen CameraRig, over a blend or in a cut, and shakes it.
class CameraDirector final : public Component {
public:
    float blend = 1;  // seconds from one rig to the next; 0 cuts
    Ease ease = Ease::InOutSine;

    CameraRig* Current() const { return current_ ? &*current_ : nullptr; }
    bool Blending() const { return left_ > 0; }
    void Cut();  // to the chosen rig, without blend or lag
    // `strength` in units for each axis, fading over the seconds. A weaker shake does not end a stronger one.
    void Shake(Vec3 strength, float seconds);
    DESCRIBED(CameraDirector, blend, ease, Cut)

private:
    void OnEnabled() override { Cut(); }
    void OnLateFrame() override;
    void Choose();
    Vec3 Shaken();

    Ref<CameraRig> current_;
    Vec3 from_{0}, place_{0};  // where the blend began and where the camera is, shakes left out
    float fromSize_ = 0, left_ = 0;
    float ownSize_ = 0;  // the camera's, for rigs that name none
    Vec3 strength_{0};
    float shakeSeconds_ = 0, shakeLeft_ = 0;
};

}  // namespace engine
