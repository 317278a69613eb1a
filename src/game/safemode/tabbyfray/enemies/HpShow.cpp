/*
 * Connects an icon row to the Character on the same object: the row is built hidden, a hit empties
 * a heart and reveals it, and death hides it.
 */
#include "game/safemode/tabbyfray/enemies/HpShow.h"

#include "engine/scene/Assets.h"
#include "game/safemode/tabbyfray/hero/Character.h"

namespace game::tabbyfray {

void HpShow::OnCreated() {
    IconRow::OnCreated();
    if (!prompt) prompt = engine::TheAssets().Load<engine::Sprite>("Images/General/攻击");
}
void HpShow::OnFirstFrame() {
    _character = Owner().Get<Character>();
    if (!_character) return;
    Build(_character->maxHp, _character->maxHp, "middle", 0.5f);
    ShowRow(false);
    _character->OnGetDamage += {this, &HpShow::OnGetDamage};
    _character->OnDie += {this, &HpShow::OnDie};
}
// The hit is already subtracted: going from 3 to 2 empties index 2, the third heart.
void HpShow::OnGetDamage(engine::Ref<engine::Entity>) { Lose(_character->currentHp); }
void HpShow::OnDie() {
    SetPrompt(nullptr);
    ShowRow(false);
    if (needAutoDestroy) engine::Destroy(Owner());
}

}  // namespace game::tabbyfray
