#include "game/home/widgets/layout/ScrollViewHint.h"

#include "engine/motion/animators/Animator.h"
#include "engine/ui/widgets/ScrollView.h"

namespace game {

void ScrollViewHint::OnEnabled() { Listen(*scroll, scroll->moved, {this, &ScrollViewHint::OnScrolled}); }

void ScrollViewHint::OnScrolled(engine::Vec2) {
    const std::string state = scroll->Part().y >= 0.9f ? "hide" : "show";
    if (std::exchange(curr_state, state) != state) anmtor->SetTrigger(state);
}

}  // namespace game
