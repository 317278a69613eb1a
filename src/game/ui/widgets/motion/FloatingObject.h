#pragma once
#include "engine/motion/Tween.h"

namespace game {

// Lets its object bob up and down, until it is first disabled.
class FloatingObject : public engine::Component {
public:
    float moveDistance = 0.5f, duration = 1.5f;
    engine::Ease easeType = engine::Ease::InOutSine;
    DESCRIBED(FloatingObject, moveDistance, duration, easeType)

private:
    void OnFirstFrame() override;
    void OnDisabled() override { _moveTween.Kill(); }
    engine::Tween _moveTween;
};

}  // namespace game
