#pragma once
#include "game/safemode/tabbyfray/core/Managers.h"
#include "game/safemode/tabbyfray/view/CameraImpulse.h"

namespace game::tabbyfray {

// Shakes the camera for those who come down hard.
class CameraShakeMgr final : public SingletonAutoMono<CameraShakeMgr> {
public:
    float globalShakeForce = 1;
    void CameraShake(const engine::Ref<CameraImpulse>& impulseSource) const {
        if (impulseSource) impulseSource->GenerateImpulse(globalShakeForce);
    }
    void CameraShake(const engine::Ref<CameraImpulse>& impulseSource, engine::Vec3 velocity) const {
        if (impulseSource) impulseSource->GenerateImpulse(velocity);
    }
    DESCRIBED(CameraShakeMgr, globalShakeForce)
};

}  // namespace game::tabbyfray
