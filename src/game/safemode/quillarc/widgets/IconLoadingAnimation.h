#pragma once
#include "engine/scene/Component.h"

namespace game::quillarc {

// Turns its object in steps while something loads.
class IconLoadingAnimation final : public engine::Component {
public:
    float stepAngle = 22;  // degrees
    float stepInterval = 0.1f;
    DESCRIBED(IconLoadingAnimation, stepAngle, stepInterval)

private:
    void OnEnabled() override;
    void OnFrame() override;
    double _nextStepTime = 0;
};

}  // namespace game::quillarc
