#pragma once
#include "engine/motion/Ease.h"

namespace engine {
class Image;
class Particles;
class Sprite;
}  // namespace engine

namespace game {

// One star or crown of the best result so far, which pops in with a shock wave and a sound.
class PreviousStarItemFX : public engine::Component {
public:
    engine::Ref<engine::Image> _activeImage, _backgroundImage;
    engine::Ref<engine::Sprite> _activeSprite, _backgroundSprite;
    engine::Ref<engine::Particles> _shockwave;
    float _duration = 0.25f, _initialScale = 2;
    engine::Ease _easeType = engine::Ease::OutBack;

    void ActivateAndTween(bool isLastItem);
    DESCRIBED(PreviousStarItemFX, _activeImage, _backgroundImage, _activeSprite, _backgroundSprite, _shockwave,
              _duration, _initialScale, _easeType)

private:
    void OnCreated() override;
    void Land(bool isLastItem);
};

}  // namespace game
