#include "game/safemode/tabbyfray/attacks/AttackMonsterType.h"

#include "engine/space/Collider.h"
#include "engine/space/Contact.h"
#include "game/safemode/tabbyfray/core/Layers.h"
#include "game/safemode/tabbyfray/hero/Character.h"

namespace game::tabbyfray {

void AttackMonsterType::OnContactStay(const engine::Contact& contact) {
    const engine::Entity& other = contact.other.Owner();
    auto* character = other.Get<Character>();
    if (!character) return;
    if (validMonsterLayer & MaskOf(other.layer)) character->GetDamage(1, Owner());
    if (other.layer == kEnemyLayer) character->GetDamage(1, Owner());
}

}  // namespace game::tabbyfray
