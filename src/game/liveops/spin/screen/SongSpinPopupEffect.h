/*
 * Declares the component that gathers the jukebox's particles and background effects behind a few
 * calls, some made by the animation and some by code.
 */
#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Particles;
}

namespace game {

class MoveBackgroundEffect;
class TransitionBackgroundEffect;

// The lights around the jukebox; its animation calls them.
class SongSpinPopupEffect : public engine::Component {
public:
    // Each effect is optional and checked before use.
    engine::Ref<engine::Particles> _clickEffect, _spinEffect, _confettiEffect;
    engine::Ref<MoveBackgroundEffect> _moveBackgroundEffect;
    engine::Ref<TransitionBackgroundEffect> _transitionBackgroundEffect;

    void StartSpinAnimation() const;
    void PlaySpinEffect() const;
    void PlayResultEffect() const;
    void ResetEffects() const;
    // Expects a share of full speed: the wheel's default idle speed of 100 out of 300 arrives as
    // about 0.33.
    void UpdateSpeed(float speed) const;
    DESCRIBED(SongSpinPopupEffect, _clickEffect, _spinEffect, _confettiEffect, _moveBackgroundEffect,
              _transitionBackgroundEffect, StartSpinAnimation, PlaySpinEffect, PlayResultEffect)

private:
    void OnDisabled() override;
};

}  // namespace game
