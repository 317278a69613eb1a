#pragma once
#include "engine/motion/Curve.h"
#include "game/kit/signals/Listener.h"

namespace engine {
class SpriteRenderer;
}  // namespace engine

namespace game {

// Dissolves the sprite beside it in or out whenever it is enabled in a play. Its material has a "_Rate".
class SpriteDissolveEffect : public Listener {
public:
    bool _reverse = false;
    float _duration = 1, _maxRate = 3;
    engine::Ref<engine::SpriteRenderer> _mainSpriteRenderer;  // whose sprite it shows
    engine::Curve _dissolveCurve{{{0, 0, 0, 0}, {1, 1.996246f, 2, 2}}};

    void PlayDissolve();
    DESCRIBED(SpriteDissolveEffect, _reverse, _duration, _maxRate, _mainSpriteRenderer,
              (_dissolveCurve, Mark::Replaced), PlayDissolve)

private:
    void OnCreated() override;
    void OnEnabled() override;
    engine::Routine AnimateDissolve();

    engine::Ref<engine::SpriteRenderer> _transitionSpriteRenderer;
    bool _playOnEnable = false;
};

}  // namespace game
