/*
 * Waits a random time of up to two seconds after the first frame; an object without an animator is
 * left alone.
 */
#include "game/effects/designer/motion/TreeAnimation.h"

#include "engine/motion/Sequence.h"
#include "engine/motion/animators/Animator.h"
#include "game/effects/Showing.h"

namespace game {

void TreeAnimation::OnFirstFrame() {
    auto* animator = Owner().Get<engine::Animator>();
    if (animator)
        engine::After(EffectChance().Float(0, 2), {*animator, [animator] { animator->SetBool("isAnim", true); }});
}

}  // namespace game
