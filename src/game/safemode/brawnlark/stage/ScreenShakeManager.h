#pragma once
#include "game/kit/signals/Listener.h"
#include "game/safemode/kit/SafeModeEventManager.h"

namespace engine {
class Camera;
}

namespace game::brawnlark {

// Shakes the camera with each answer.
class ScreenShakeManager final : public Listener {
public:
    engine::Ref<engine::Camera> shakedCamera;  // the main camera when none is set
    float globalShakeAmount = 0;               // also without an answer

    void SetTempShake(float value, float time);
    DESCRIBED(ScreenShakeManager, shakedCamera, globalShakeAmount)

private:
    void OnEnabled() override;
    void OnFirstFrame() override;
    void OnFrame() override;
    void OnNoteHit(const safemode::EventData& data);
    float tempShakeAmount = 0, tempShakeTimer = 0;
};

}  // namespace game::brawnlark
