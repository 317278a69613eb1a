#include "engine/motion/animators/Animator.h"
#include "engine/ui/UiTweens.h"

namespace game {

// Fades a hint in, and then lets its finger tap.
class OnboadingAnimation : public engine::Component {
public:
    engine::Ref<engine::CanvasGroup> alphaTween;
    float seconds = 0.35f;
    engine::Ref<engine::Animator> anm;

    void PlayAnimation() { engine::FadeTo(*alphaTween, 1, seconds).OnComplete({this, &OnboadingAnimation::TapEffect}); }
    void TapEffect() const { anm->SetTrigger("play"); }
    DESCRIBED(OnboadingAnimation, alphaTween, seconds, anm, PlayAnimation, TapEffect)
};

}  // namespace game
