#pragma once
#include "engine/motion/Tween.h"
#include "engine/scene/Component.h"

namespace game::tabbyfray {

// Flies along a curve through a point above the middle of its way, looking ahead. Unused in the game.
class ArrowDotween final : public engine::Component {
public:
    engine::Vec3 targetPosition{0};
    float maxHeight = 5, duration = 2;
    engine::Ease easeType = engine::Ease::OutQuad;
    bool destroyOnArrival = true, startOnAwake = true;
    float rotationOffset = 60;
    void StartMovement(engine::Vec3 targetPos);
    void StopMovement() { movementTween.Kill(); }
    DESCRIBED(ArrowDotween, targetPosition, maxHeight, duration, easeType, destroyOnArrival, startOnAwake,
              rotationOffset)

private:
    void OnFirstFrame() override;
    void LookAhead();
    void Arrive();
    engine::Tween movementTween;
    engine::Vec3 startPosition{0}, last_{0};
};

}  // namespace game::tabbyfray
