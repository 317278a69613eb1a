#pragma once
#include "engine/motion/Tween.h"
#include "game/themes/backgrounds/ThemeBackground.h"

namespace engine {
class Image;
class Sprite;
}  // namespace engine

namespace game {

// Two images on a canvas: the upper one gives way to the next mood's picture through an effect of its material.
class StarTransitionThemeBackground : public ThemeBackground {
public:
    engine::Ref<engine::Image> _currentBG, _nextBG;
    std::string rateProperty = "_TransitionRate";  // the property of the upper image's material that goes from 0 to 1
    float seconds = 0.8f;

    void TransitionToNextBackground(engine::Sprite* sprite);
    DESCRIBED(StarTransitionThemeBackground, _currentBG, _nextBG, rateProperty, seconds)

private:
    void OnMoodChange(int mood) override;
    void OnTransitionEffectComplete();
    void SetRate(float rate) const;

    engine::Tween _uiFXTweener;
    int _moodChangeCount = 0;
};

}  // namespace game
