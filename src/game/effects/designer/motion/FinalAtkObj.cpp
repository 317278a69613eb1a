/*
 * Switches on the animator's flag on the first frame, if one exists.
 */
#include "game/effects/designer/motion/FinalAtkObj.h"

#include "engine/motion/animators/Animator.h"

namespace game {

void FinalAtkObj::OnFirstFrame() {
    if (auto* animator = Owner().Get<engine::Animator>()) animator->SetBool("isPlay", true);
}

}  // namespace game
