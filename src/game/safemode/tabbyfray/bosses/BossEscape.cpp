#include "game/safemode/tabbyfray/bosses/BossEscape.h"

#include "engine/motion/Sequence.h"
#include "game/safemode/tabbyfray/beat/RhythmMgr.h"
#include "game/safemode/tabbyfray/bosses/BossFireManager.h"
#include "game/safemode/tabbyfray/bosses/BossStateMachine.h"
#include "game/safemode/tabbyfray/core/GameConstHelper.h"
#include "game/safemode/tabbyfray/hero/Character.h"
#include "game/safemode/tabbyfray/hero/PlayerMgr.h"
#include "game/safemode/tabbyfray/sound/MusicMgr.h"

namespace game::tabbyfray {

void BossEscape::OnFrame() {
    if (!selfHpManager) selfHpManager = Owner().Get<Character>();
    if (_isEscape || !selfHpManager || selfHpManager->currentHp > selfHpManager->maxHp / 2) return;
    _isEscape = true;
    if (auto* animator = Owner().Get<engine::Animator>(); animator && EmberpawAnimator2) {
        animator->SetController(EmberpawAnimator2);
    }
    if (auto* machine = Owner().Get<BossStateMachine>()) {
        machine->ChangeState(BossState::Idle);
        machine->CallOff();  // the attack would still come while he flees
    }
    if (ObjsHide) ObjsHide->SetActive(true);
    engine::After(2, {this, &BossEscape::BossMove}).SetLife(*this);
}
void BossEscape::BossMove() {
    if (PlayerMgr::Instance().PlayerHp() == 0) return;  // the hero is beaten: no need to flee
    MusicMgr::Instance().PlayBKMusic(GameConstHelper::BossMusic(), true);
    RhythmMgr::Instance().ShowPanelText(1603, true, 4);
    PlayerMgr::Instance().PlayerInvulnerable(false);
    if (auto* machine = Owner().Get<BossStateMachine>()) {
        machine->activeMechine = false;
        machine->MoveToPos();
    }
    if (auto* fires = Owner().Get<BossFireManager>()) fires->Restart();
}

}  // namespace game::tabbyfray
