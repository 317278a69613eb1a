#include "game/safemode/tabbyfray/run/GruffpawBossEnemy.h"

#include "engine/motion/Sequence.h"
#include "engine/motion/TweenValue.h"
#include "engine/motion/animators/Animator.h"
#include "engine/space/Collider.h"
#include "engine/space/Contact.h"
#include "game/safemode/tabbyfray/core/EventCenter.h"
#include "game/safemode/tabbyfray/core/Layers.h"
#include "game/safemode/tabbyfray/hero/PlayerMgr.h"
#include "game/safemode/tabbyfray/levels/GameObjHelper.h"
#include "game/safemode/tabbyfray/run/RhythmCreateMgr.h"
#include "game/safemode/tabbyfray/view/CameraShakeMgr.h"

namespace game::tabbyfray {

using engine::Vec3;

static constexpr Vec3 kAside{10, 0, 0};  // from his place to where he is out of sight

void GruffpawBossEnemy::OnFirstFrame() {
    const Vec3 here = Owner().Position();
    Owner().SetPosition(
        {here.x, PlayerMgr::Instance().PlayerPos().y + GameObjHelper::GetHalfYCollder(&Owner()), here.z});
    _atkTip = Owner().Find("AtkTip");
    ChangeIdle(1);
    _oldPos = Owner().Position() - kAside;
    Return(1);
}
void GruffpawBossEnemy::OnDisabled() {
    if (_tipShow) ShowAndTriTip(false);
}
void GruffpawBossEnemy::ChangeIdle(int i) {
    if (anim) anim->SetInt("idle", i);
}
void GruffpawBossEnemy::ShowAndTriTip(bool isShow) {
    _tipShow = isShow;
    EventCenter::Instance().EventTrigger<bool>(E_EventType::E_Boss_Gruffpaw_AtkTip, isShow);
    if (_atkTip) _atkTip->SetActive(isShow);
}

// ---------------------------------------------------------------- ways
void GruffpawBossEnemy::Return(double seconds, const std::function<void()>& arrived) {
    _tweenerCore.Kill();
    _tweenerCore = engine::MoveTo(Owner(), _oldPos, seconds).SetEase(engine::Ease::Linear).OnComplete([arrived] {
        if (arrived) arrived();
    });
}
void GruffpawBossEnemy::Leave(double seconds) {
    _tweenerCore.Kill();
    _tweenerCore = engine::MoveTo(Owner(), _oldPos + kAside, seconds).SetEase(engine::Ease::Linear).OnComplete([this] {
        engine::Destroy(Owner());
    });
}

void GruffpawBossEnemy::MoveLeftAtk(bool isEnd) {
    _isEnd |= isEnd;
    const Vec3 here = Owner().Position();
    const Vec3 target{PlayerMgr::Instance().PlayerPos().x, here.y, here.z};
    ShowAndTriTip(true);
    next_.Kill();
    next_ = engine::After(tipActiveTime, {*this, [this, target] { Charge(target); }}).SetLife(*this);
}
void GruffpawBossEnemy::Charge(Vec3 target) {
    _tweenerCore.Kill();
    _tweenerCore = engine::MoveTo(Owner(), target, moveForwardTime).SetEase(moveWay).OnComplete([this] {
        if (_isEnd) Leave(2);
        else Return(1.5);
    });
}

// ---------------------------------------------------------------- struck, or not
void GruffpawBossEnemy::OnGetDamage(engine::Ref<engine::Entity>) {
    SetTrigger("hurt");
    PlayerMgr::Instance().PlayerAnimTrigger("isHit");
    if (_tipShow) ShowAndTriTip(false);
    CameraShakeMgr::Instance().CameraShake(Owner().Get<CameraImpulse>());
    if (std::exchange(_hasGetDmg, true)) return;
    if (_rhythmCreateMgr) _rhythmCreateMgr->AddCombo(true);
    _tweenerCore.Kill();
    next_.Kill();
    next_ = engine::After(AtkedStopTime, {this, &GruffpawBossEnemy::GoHome}).SetLife(*this);
}
void GruffpawBossEnemy::GoHome() {
    ChangeIdle(2);
    if (_isEnd) Leave(moveBackTime);
    else Return(moveBackTime, [this] { _hasGetDmg = false; });
}
void GruffpawBossEnemy::OnContactEnter(const engine::Contact& contact) {
    if (contact.other.Owner().layer != kPlayerLayer || _hasGetDmg) return;
    PlaySummon();
    if (_tipShow) ShowAndTriTip(false);
    next_.Kill();
    next_ = engine::After(0.1, {*this,
                                [this] {
                                    if (_isEnd) Leave(2);
                                    else Return(moveBackTime);
                                }})
                .SetLife(*this);
}

}  // namespace game::tabbyfray
