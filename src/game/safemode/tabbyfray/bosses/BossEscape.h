#pragma once
#include "engine/motion/animators/AnimatorController.h"
#include "engine/scene/Entity.h"

namespace game::tabbyfray {

class Character;

// Lets Emberpaw run back to his great grill at half of his hit points.
class BossEscape final : public engine::Component {
public:
    engine::Ref<Character> selfHpManager;  // his own, unless it is set
    engine::Ref<engine::AnimatorController> EmberpawAnimator2;
    engine::Ref<engine::Entity> ObjsHide;  // shown from then on
    DESCRIBED(BossEscape, selfHpManager, EmberpawAnimator2, ObjsHide)

private:
    void OnFrame() override;
    void BossMove();
    bool _isEscape = false;
};

}  // namespace game::tabbyfray
