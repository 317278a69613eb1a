#pragma once
#include "engine/motion/Tween.h"
#include "engine/scene/Component.h"

namespace game {

// Lets its object float: up and down, and from side to side, each a little differently.
class FloatingAnimation : public engine::Component {
public:
    float _floatHeight = 0.15f, _floatDuration = 1.2f;
    float _rotateAngle = 3, _rotateDuration = 1.5f;  // degrees
    bool _playOnEnable = true;
    float _randomRange = 0.2f;  // by which part each of these varies

    void Play();
    void Stop();
    DESCRIBED(FloatingAnimation, _floatHeight, _floatDuration, _rotateAngle, _rotateDuration, _playOnEnable,
              _randomRange, Play, Stop)

private:
    void OnEnabled() override;
    void OnDisabled() override { Stop(); }

    engine::Tween _float, _turn;
    engine::Vec3 _originalPosition{0};
};

}  // namespace game
