#pragma once
#include "engine/motion/Tween.h"
#include "engine/scene/Component.h"

namespace engine {
class Image;
class Material;
}  // namespace engine

namespace game {

// Turns the night behind the jukebox to gold, from its middle outwards.
class TransitionBackgroundEffect : public engine::Component {
public:
    engine::Ref<engine::Image> _transitionImage, _sunBurstImage;
    float _transitionDuration = 1;

    void StartTransition();
    void UpdateProcess(float process) const;
    void ResetTransition();
    DESCRIBED(TransitionBackgroundEffect, _transitionImage, _sunBurstImage, _transitionDuration)

private:
    void OnFirstFrame() override;
    engine::Ref<engine::Material> _transitionMaterial;
    engine::Tween _transitionTween;
};

}  // namespace game
