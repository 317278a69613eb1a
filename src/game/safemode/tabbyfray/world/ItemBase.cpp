#include "game/safemode/tabbyfray/world/ItemBase.h"

#include "engine/space/Collider.h"
#include "engine/space/Contact.h"
#include "game/safemode/tabbyfray/hero/Character.h"
#include "game/safemode/tabbyfray/sound/MusicMgr.h"

namespace game::tabbyfray {

void ItemBase::OnContactEnter(const engine::Contact& contact) {
    const engine::Entity& other = contact.other.Owner();
    if (other.tag != "Player") return;
    player = other.Get<Character>();
    if (!player) return;
    ApplyEffect();
    PlayPickupEffects();
    if (isConsumable) engine::Destroy(Owner());
}
void ItemBase::PlayPickupEffects() const {
    if (!pickupSound.empty()) MusicMgr::Instance().PlaySound(pickupSound, false, 1.5f);
    if (pickupEffect) engine::Copy(*pickupEffect).SetPosition(Owner().Position());
}

}  // namespace game::tabbyfray
