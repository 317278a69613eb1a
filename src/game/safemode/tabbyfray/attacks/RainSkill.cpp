#include "game/safemode/tabbyfray/attacks/RainSkill.h"

#include "engine/motion/Sequence.h"
#include "engine/space/Collider.h"
#include "engine/space/Contact.h"
#include "game/safemode/tabbyfray/attacks/IFires.h"
#include "game/safemode/tabbyfray/sound/MusicMgr.h"

namespace game::tabbyfray {

void RainSkill::OnContactEnter(const engine::Contact& contact) {
    engine::Entity& other = contact.other.Owner();
    if (!beActive) return;
    if (other.tag == "Fire") {
        beActive = false;
        fire = other;
        // Lives as long as the fire: the rain is over by then.
        engine::After(1, {this, &RainSkill::stopFire}).SetLife(other);
    } else if (other.tag == "FireBoss") {
        beActive = false;
        if (auto* fires = other.Get<IFires>()) fires->GetRain();
    }
}
void RainSkill::stopFire() {
    if (fire) fire->SetActive(false);
}
void RainSkill::PlaySmokeSound() { MusicMgr::Instance().PlaySound("smoke"); }
void RainSkill::PlayHappySound() { MusicMgr::Instance().PlaySound("HappyCat"); }

}  // namespace game::tabbyfray
