#pragma once
#include "engine/scene/Component.h"

namespace game::vellotap {

// Makes the camera on its object one that can be shaken. Unused in the game.
class AddImpulseListenerToVCam final : public engine::Component {
public:
    DESCRIBED(AddImpulseListenerToVCam)

private:
    void OnCreated() override;
};

}  // namespace game::vellotap
