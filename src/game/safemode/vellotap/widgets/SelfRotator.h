#pragma once
#include "engine/scene/Component.h"

namespace game::vellotap {

// Turns its object against the clock, so many degrees a second.
class SelfRotator final : public engine::Component {
public:
    float rotationSpeed = 180;
    DESCRIBED(SelfRotator, rotationSpeed)

private:
    void OnFrame() override;
};

}  // namespace game::vellotap
