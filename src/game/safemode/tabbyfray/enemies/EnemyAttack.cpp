#include "game/safemode/tabbyfray/enemies/EnemyAttack.h"

#include "engine/space/Collider.h"
#include "engine/space/Contact.h"
#include "game/safemode/tabbyfray/core/Layers.h"
#include "game/safemode/tabbyfray/enemies/Enemy.h"

namespace game::tabbyfray {

void EnemyAttack::OnContactEnter(const engine::Contact& contact) {
    if (contact.other.Owner().layer == kEnemyLayer) return;  // they never hurt each other
    const auto* enemy = Owner().Get<Enemy>();
    if (!enemy || (!enemy->isHurt && !enemy->isDead)) Attack::OnContactEnter(contact);
}

}  // namespace game::tabbyfray
