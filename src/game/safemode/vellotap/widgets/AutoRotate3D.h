#pragma once
#include "engine/scene/Component.h"

namespace game::vellotap {

enum class AutoRotateAxis : std::uint8_t { ROTATE_X, ROTATE_Y, ROTATE_Z };
DESCRIBED_ENUM(AutoRotateAxis, ROTATE_X, ROTATE_Y, ROTATE_Z)

// Turns its object about one of its axes, so many degrees a second. Unused in the game.
class AutoRotate3D final : public engine::Component {
public:
    AutoRotateAxis rotateType = AutoRotateAxis::ROTATE_X;
    float rotateSpeed = 10;
    DESCRIBED(AutoRotate3D, rotateType, rotateSpeed)

private:
    void OnFrame() override;
};

}  // namespace game::vellotap
