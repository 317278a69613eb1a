#pragma once
#include "engine/motion/animators/Animator.h"

namespace game::tabbyfray {

// Something whose animator plays one of its states to the beat, once in `loopDuration`.
class AnimationPrefabConfig final : public engine::Component {
public:
    engine::Ref<engine::Animator> targetAnimator;  // its own, unless it is set
    std::string animationClip;                     // the state
    float loopDuration = 1;
    engine::Animator* GetAnimator() const { return targetAnimator.Get(); }
    DESCRIBED(AnimationPrefabConfig, targetAnimator, animationClip, loopDuration)

private:
    void OnCreated() override {
        if (!targetAnimator) targetAnimator = Owner().Get<engine::Animator>();
    }
};

}  // namespace game::tabbyfray
