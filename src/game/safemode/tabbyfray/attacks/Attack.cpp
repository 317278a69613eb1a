#include "game/safemode/tabbyfray/attacks/Attack.h"

#include "engine/space/Collider.h"
#include "engine/space/Contact.h"
#include "game/safemode/tabbyfray/hero/Character.h"

namespace game::tabbyfray {

void Attack::OnContactEnter(const engine::Contact& contact) {
    const engine::Entity& other = contact.other.Owner();
    if (other.layer == Owner().layer || &contact.own.Owner() != &Owner()) return;
    if (auto* character = other.Get<Character>()) character->GetDamage(*this);
}

}  // namespace game::tabbyfray
