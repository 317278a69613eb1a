#pragma once
#include "engine/draw/CameraRig.h"

namespace game::tabbyfray {

// Once the hero has come to the start of his way, the camera goes with him and the command loop begins.
class CameraTransitionController final : public engine::Component {
public:
    engine::Ref<engine::CameraRig> cmStart, VirtualCamera;
    engine::Ref<engine::Entity> player, targetPoint;
    float transitionDistance = 0.5f;
    bool flushTimer = true;  // restarts the clock that the result shows
    void TransitionToPlayerFollow();
    DESCRIBED(CameraTransitionController, cmStart, VirtualCamera, player, targetPoint, transitionDistance, flushTimer)

private:
    void OnFirstFrame() override;
    void OnFrame() override;
    bool isTransitioned = false;
};

}  // namespace game::tabbyfray
