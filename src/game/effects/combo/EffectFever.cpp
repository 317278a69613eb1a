#include "game/effects/combo/EffectFever.h"

#include "engine/motion/animators/Animator.h"
#include "game/effects/combo/streak/PerfectContinuity.h"

namespace game {

void Replay(const engine::Ref<engine::Animator>& animator) {
    if (animator && animator->Active() && animator->Controller())
        animator->PlayFrom(animator->Controller()->states.front().name, 0);
}

void EffectPerfect::OnShowEffect(int value) {
    if (perShow) perShow->ShowPerfect(value);
    Owner().SetActive(true);  // its animator begins with that, and ends when it is hidden
}

void EffectFever::OnShowEffect(int value) {
    EffectPerfect::OnShowEffect(value);
    Replay(anm);
}

}  // namespace game
