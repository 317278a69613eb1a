#pragma once
#include "engine/scene/Component.h"
#include "engine/time/Routine.h"

namespace engine {
class Animator;
}

namespace game::brawnlark {

// The buttons of the end scene: once more, and back to the arcade. Only the first press counts.
class EndView final : public engine::Component {
public:
    engine::Ref<engine::Animator> bgAnimator;
    void RetryButtonClick();
    void QuitButtonClick();
    DESCRIBED(EndView, bgAnimator, RetryButtonClick, QuitButtonClick)

private:
    void OnEnabled() override { clickBtn = false; }
    engine::Routine LoadGame();
    bool clickBtn = false;
};

}  // namespace game::brawnlark
