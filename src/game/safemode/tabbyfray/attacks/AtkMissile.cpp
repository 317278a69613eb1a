#include "game/safemode/tabbyfray/attacks/AtkMissile.h"

#include "engine/space/Collider.h"
#include "engine/space/Contact.h"
#include "game/safemode/tabbyfray/attacks/Flight.h"

namespace game::tabbyfray {

void AtkMissile::OnFirstFrame() {
    if (!isAutoDestory) Owner().SetLocalScale({moveDir.x, 1, 1});  // mirrored when it flies to the left
    DestroyLater(Owner(), lifeTime);
}
void AtkMissile::OnFrame() {
    if (!_isDestory) Fly(Owner(), moveDir, moveSpeed);
}
void AtkMissile::OnContactEnter(const engine::Contact& contact) {
    if (contact.other.Owner().layer == Owner().layer) return;  // the thrower, or his side
    if (isAutoDestory || std::exchange(_isDestory, true)) return;
    DestroyLater(Owner(), 0.1);
}

}  // namespace game::tabbyfray
