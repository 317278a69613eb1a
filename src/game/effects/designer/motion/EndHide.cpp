/*
 * Listens to the animator beside it and deactivates the object when the state just left has the
 * configured name.
 */
#include "game/effects/designer/motion/EndHide.h"

#include "engine/motion/animators/Animator.h"

namespace game {

void EndHide::OnCreated() {
    auto* animator = Owner().Get<engine::Animator>();
    if (!animator) return;
    animator->left += {*this, [this](const std::string& left) {
                           if (left == state) Owner().SetActive(false);
                       }};
}

}  // namespace game
