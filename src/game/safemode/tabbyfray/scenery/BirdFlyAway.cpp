#include "game/safemode/tabbyfray/scenery/BirdFlyAway.h"

#include "engine/motion/animators/Animator.h"
#include "engine/space/Collider.h"
#include "engine/space/Contact.h"
#include "game/safemode/tabbyfray/enemies/EnemyThrowSkillHigh.h"

namespace game::tabbyfray {

void BirdFlyAway::OnContactEnter(const engine::Contact& contact) {
    if (contact.other.Owner().tag != "Player" || std::exchange(isFlying, true)) return;
    if (auto* animator = Owner().Get<engine::Animator>()) animator->SetBool("fly", true);
    if (auto* throws = Owner().Get<EnemyThrowSkillHigh>()) throws->SetEnabled(false);
}
void BirdFlyAway::OnFrame() {
    if (!isFlying) return;
    const float length = glm::length(flyDirection);
    if (length > 0.00001f) {
        Owner().SetPosition(Owner().Position() + flyDirection / length * flySpeed * engine::TheClock().delta);
    }
    if (glm::length(Owner().Position()) > destroyDistance) engine::Destroy(Owner());
}

}  // namespace game::tabbyfray
