#pragma once
#include "engine/ui/Graphic.h"

namespace game {

// Lets the letters of a text appear one after the other, whatever the game's time does.
class TextCharFadeIn : public engine::GraphicEffect {
public:
    float charDelay = 0.05f, fadeDuration = 0.3f;  // seconds
    engine::Color startColor{0.5f, 0.5f, 0.5f, 1}, targetColor{1, 1, 1, 1};
    void ResetAnimation();
    void Change(std::vector<engine::Vertex>& corners, const engine::Graphic& of) const override;
    DESCRIBED(TextCharFadeIn, charDelay, fadeDuration, startColor, targetColor, ResetAnimation)

private:
    void OnEnabled() override;
    double startTime_ = 0;
};

}  // namespace game
