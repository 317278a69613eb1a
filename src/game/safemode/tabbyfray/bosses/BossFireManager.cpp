#include "game/safemode/tabbyfray/bosses/BossFireManager.h"

#include "engine/motion/Sequence.h"
#include "engine/motion/TweenValue.h"
#include "game/safemode/tabbyfray/attacks/AtkThrowMissie.h"
#include "game/safemode/tabbyfray/beat/PlayerFuncMgr.h"
#include "game/safemode/tabbyfray/beat/RhythmMgr.h"
#include "game/safemode/tabbyfray/bosses/BossFireShow.h"
#include "game/safemode/tabbyfray/bosses/BossStateMachine.h"
#include "game/safemode/tabbyfray/core/Show.h"
#include "game/safemode/tabbyfray/hero/PlayerMgr.h"
#include "game/safemode/tabbyfray/levels/GameSystemManager.h"
#include "game/safemode/tabbyfray/panels/MagicPanel.h"
#include "game/safemode/tabbyfray/scenery/BeatScales.h"
#include "game/safemode/tabbyfray/ui/UIMgr.h"

namespace game::tabbyfray {

void BossFireManager::OnFirstFrame() { JoinTheBeat(Owner()); }

void BossFireManager::GetRain() {
    if (fireNum > 0) {
        --fireNum;
        if (auto* bossFireShow = Owner().Get<BossFireShow>()) bossFireShow->OnGetRain();
    }
    engine::Log("被扣1火");
}

void BossFireManager::Restart() {
    PlayerFuncMgr::Instance().OpenOrCloseAllFunc(true);
    PlayerFuncMgr::Instance().CanSpecialAtk = false;
    const engine::Entity* hero = PlayerMgr::Instance().PlayerTrans();
    if (auto* thrower = hero ? hero->GetBelow<AtkThrowMissie>(engine::Inactive::Include) : nullptr) {
        thrower->canShoot = false;
    }
    Show(spPlayer, false);
    isActive = false;
    fireNum = firstFireMax;
}

void BossFireManager::OnFrame() {
    if (fireNum <= 0 && !std::exchange(isActive, true)) BeginEnd();
}
void BossFireManager::BeginEnd() {
    if (auto* machine = Owner().Get<BossStateMachine>()) {
        machine->ChangeState(BossState::Idle);
        machine->enterKill = true;
    }
    if (auto* animator = Owner().Get<engine::Animator>()) animator->SetBool("wet", true);
    PlayerMgr::Instance().PlayerInvulnerable(true);
    RhythmMgr::Instance().CancelFunc(false);
    engine::After(1, [] { RhythmMgr::Instance().PauseOrResumeRhythm(true, true); }).SetLife(*this);
    UIMgr::Instance().ShowPanel<MagicPanel>(E_UILayer::Top);
    engine::After(2, {this, &BossFireManager::StartSkill}).SetLife(*this);
}

void BossFireManager::StartSkill() {
    PlayerFuncMgr::Instance().OpenOrCloseAllFunc(false);
    PlayerFuncMgr::Instance().CanSpecialAtk = true;
    const GameSystemManager* system = GameSystemManager::instance();
    const engine::Entity* boss = system && system->enemyBoss ? system->enemyBoss.Get() : &Owner();
    if (engine::Entity* hero = PlayerMgr::Instance().PlayerTrans()) {
        const engine::Vec3 here = hero->Position();
        const float x = boss->Position().x - static_cast<float>(move_distance);
        engine::MoveTo(*hero, {x, here.y, here.z}, 1).SetEase(engine::Ease::Linear);
        JoinTheBeat(*hero);
    }
    UIMgr::Instance().HidePanel<MagicPanel>();
    RhythmMgr::Instance().PauseOrResumeRhythm(false, true);
    Show(spPlayer, true);
    Show(defenseObj, false);
    RhythmMgr::Instance().ShowPanelText(1602, true, 4);
    if (auto* manager = GameSystemManager::instance()) manager->AdjustStateRhythm(0.25f);
}

void BossFireManager::ChangeBossImg() {
    auto* machine = Owner().Get<BossStateMachine>();
    if (!machine) return;
    for (std::size_t i = 0; i < std::min(StateImgsNew.size(), machine->StateImgs.size()); ++i) {
        machine->StateImgs[i] = StateImgsNew[i];
    }
}

}  // namespace game::tabbyfray
