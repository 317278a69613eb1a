#include "game/safemode/tabbyfray/world/PlayerTrigger.h"

#include "engine/draw/CameraRig.h"
#include "engine/motion/Sequence.h"
#include "engine/space/Collider.h"
#include "engine/space/Contact.h"
#include "game/safemode/tabbyfray/beat/RhythmMgr.h"
#include "game/safemode/tabbyfray/bosses/BossStateMachine.h"
#include "game/safemode/tabbyfray/hero/PlayerController.h"
#include "game/safemode/tabbyfray/levels/GameSystemManager.h"

namespace game::tabbyfray {

void PlayerTrigger::OnContactEnter(const engine::Contact& contact) {
    if (contact.other.Owner().tag != "Player") return;
    const GameSystemManager* system = GameSystemManager::instance();
    const engine::Ref<engine::Entity> boss = system ? system->enemyBoss : nullptr;
    auto* machine = boss ? boss->Get<BossStateMachine>() : nullptr;
    if (machine) machine->activeMechine = true;
    if (needTip && !std::exchange(isSpeak, true)) RhythmMgr::Instance().ShowPanelText(1601, true, 4);
    PanAhead();
    if (boss) boss->SetActive(true);
    if (needMusic && !std::exchange(isPlay, true)) PlayDJMusic();
    auto* hero = system && system->player ? system->player->Get<PlayerController>() : nullptr;
    if (hero) hero->moveDistance = 10;
}
void PlayerTrigger::PlayDJMusic() { RhythmMgr::Instance().StartRhythm("DjCat"); }

void PlayerTrigger::PanAhead() {
    constexpr float kAhead = 16, kLag = 0.5f;
    auto* rig = virtualCamera ? virtualCamera->Get<engine::CameraRig>() : nullptr;
    if (!rig) return;
    rig->damping.x = kLag;
    rig->offset.x = kAhead;
    engine::After(1.5, [rig = engine::Ref(rig)] {
        if (rig) rig->damping.x = 0;
    }).SetLife(*this);
}

}  // namespace game::tabbyfray
