/*
 * Moves a missile along a fixed direction frame by frame and has it destroyed after its lifetime.
 * A contact takes no hit points: it asks the hero's controller to move him back, and does not end
 * the missile.
 */
#include "game/safemode/tabbyfray/enemies/EnemyMissileObj.h"

#include "engine/space/Collider.h"
#include "engine/space/Contact.h"
#include "game/safemode/tabbyfray/attacks/Flight.h"
#include "game/safemode/tabbyfray/hero/Character.h"
#include "game/safemode/tabbyfray/hero/PlayerController.h"

namespace game::tabbyfray {

void EnemyMissileObj::OnFirstFrame() { DestroyLater(Owner(), lifeTime); }
void EnemyMissileObj::OnFrame() { Fly(Owner(), moveDir, moveSpeed); }
void EnemyMissileObj::OnContactEnter(const engine::Contact& contact) {
    const engine::Entity& hero = contact.other.Owner();
    if (hero.tag != "Player") return;
    const auto* character = hero.Get<Character>();
    auto* controller = hero.Get<PlayerController>();
    // Both components must be on the entity that owns the touched collider.
    if (controller && character && !character->invulnerable) controller->PlayerMoveBack();
}

}  // namespace game::tabbyfray
