#pragma once
#include "game/effects/combo/EffectContent.h"

namespace engine {
class Animator;
}  // namespace engine

namespace game {

class PerfectContinuity;

// Shows its object with an animation, and the value in digits.
class EffectPerfect : public EffectContent {
public:
    engine::Ref<engine::Animator> anm;
    engine::Ref<PerfectContinuity> perShow;

    void OnShowEffect(int value) override;
    DESCRIBED(EffectPerfect, anm, perShow)
};

// Shows its object with an animation, and the value in digits. Shown again, it rewinds.
class EffectFever : public EffectPerfect {
public:
    void OnShowEffect(int value) override;
    DESCRIBED(EffectFever)
};

// Plays the animator's first state from its start.
void Replay(const engine::Ref<engine::Animator>& animator);

}  // namespace game
