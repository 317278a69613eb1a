#pragma once
#include "engine/scene/Component.h"

namespace game::vellotap {

// Turns its object with the clock, so many degrees a second. Unused in the game.
class AutoRotate final : public engine::Component {
public:
    float rotateSpeed = 100;
    DESCRIBED(AutoRotate, rotateSpeed)

private:
    void OnFrame() override;
};

}  // namespace game::vellotap
