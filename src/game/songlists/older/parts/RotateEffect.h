#pragma once
#include "engine/scene/Component.h"

namespace game {

// A sparkle that always waits as long before it grows again, and turns on from where it was.
class RotateEffect : public engine::Component {
public:
    float rotateSpeed = 1, scaleTo = 1, scaleSpeed = 1;

    void ResetEffect();
    DESCRIBED(RotateEffect, rotateSpeed, scaleTo, scaleSpeed)

private:
    void OnEnabled() override { ResetEffect(); }
    void OnFrame() override;
    float scale_ = 0, angle_ = 0, direction_ = 1, delay_ = 0, timer_ = 0;
};

}  // namespace game
