#include "game/safemode/tabbyfray/enemies/EnemyAttack.h"

#include "engine/space/Collider.h"
#include "engine/space/Contact.h"
#include "game/safemode/tabbyfray/core/Layers.h"
#include "game/safemode/tabbyfray/enemies/Enemy.h"

namespace game::tabbyfray {

void EnemyAttack::OnContactEnter(const engine::Contact& contact) {
    constexpr engine::LayerMask kFoes = MaskOf(kEnemyLayer, kLeftMonster, kRightMonster);
    if (kFoes & MaskOf(contact.other.Owner().layer)) return;  // foes never hurt each other
    const auto* enemy = Owner().Get<Enemy>();
    if (!enemy || (!enemy->isHurt && !enemy->isDead)) Attack::OnContactEnter(contact);
}

}  // namespace game::tabbyfray
