#include "game/safemode/tabbyfray/world/HealthItem.h"

#include "game/safemode/tabbyfray/hero/Character.h"

namespace game::tabbyfray {

void HealthItem::ApplyEffect() {
    player->Heal(healAmount);
    player->ShowHealEffect();
}
void HealthItem::MoveInit(float speed) {
    _moveSpeed = speed;
    _canMove = true;
}
void HealthItem::OnFrame() {
    if (_canMove) Owner().SetPosition(Owner().ToWorld({-_moveSpeed * engine::TheClock().delta, 0, 0}));
}

}  // namespace game::tabbyfray
