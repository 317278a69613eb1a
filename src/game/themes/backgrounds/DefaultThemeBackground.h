#pragma once
#include "game/themes/backgrounds/ThemeBackground.h"

namespace engine {
class SpriteRenderer;
}  // namespace engine

namespace game {

// A sprite in the world that shows each mood's picture.
class DefaultThemeBackground : public ThemeBackground {
public:
    engine::Ref<engine::SpriteRenderer> _backgroundRenderer;
    float _transitionDelay = 0.1f;
    DESCRIBED(DefaultThemeBackground, _backgroundRenderer, _transitionDelay)

private:
    void OnMoodChange(int mood) override;
    engine::Routine Change(int mood);
};

}  // namespace game
