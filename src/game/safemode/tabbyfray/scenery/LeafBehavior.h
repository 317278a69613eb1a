#pragma once
#include "engine/scene/Component.h"
#include "engine/space/Space.h"

namespace game::tabbyfray {

// Falls, sways, and fades before it is gone. Without fading it lies down where it meets the ground.
class LeafBehavior final : public engine::Component {
public:
    float fallSpeed = 2, rotationSpeed = 60, groundCheckDistance = 0.3f;
    float swayDistance = 1.5f, swayInterval = 0.5f;
    engine::LayerMask groundLayer = 1;
    bool enableFadeDisappear = true;
    float totalFallDistance = 20, fadeRatio = 0.3f;
    DESCRIBED(LeafBehavior, fallSpeed, rotationSpeed, groundCheckDistance, swayDistance, swayInterval, groundLayer,
              enableFadeDisappear, totalFallDistance, fadeRatio)

private:
    void OnEnabled() override;
    void OnFixedStep() override;
    void Fade();
    void CalculateFadeRange();
    float _swayTimer = 0, _swayDirection = 1;
    float _leafInitialY = 0, _fadeStartY = 0, _fadeEndY = 0;
    engine::Color _originalColor;
};

}  // namespace game::tabbyfray
