/*
 * Turns input and rhythm events into the hero's movement, attacks and defence, and handles his
 * being hurt, dying and coming back. OnCreated finds the components and subscribes; OnDestroyed
 * undoes the subscriptions. Character raises the events that lead to GetHurt and PlayerDead, and
 * Restart restores it through Rebirth. The flags isHurt and isDead hold back movement, talk and
 * developer keys. Most components are optional, so steps are skipped where one is absent.
 */
#include "game/safemode/tabbyfray/hero/PlayerAction.h"

#include <cmath>

#include "engine/input/Input.h"
#include "engine/motion/animators/Animator.h"
#include "engine/scene/Template.h"
#include "engine/space/Body.h"
#include "engine/space/Collider.h"
#include "engine/space/Contact.h"
#include "game/safemode/tabbyfray/assets/ABMgr.h"
#include "game/safemode/tabbyfray/attacks/AtkMissile.h"
#include "game/safemode/tabbyfray/beat/FeverMgr.h"
#include "game/safemode/tabbyfray/beat/RhythmNewMgr.h"
#include "game/safemode/tabbyfray/core/DebugExt.h"
#include "game/safemode/tabbyfray/core/MonoMgr.h"
#include "game/safemode/tabbyfray/hero/Character.h"
#include "game/safemode/tabbyfray/hero/PhysicsCheck.h"
#include "game/safemode/tabbyfray/input/InputMgr.h"

namespace game::tabbyfray {

using enum E_EventType;

void PlayerAction::OnCreated() {
    _rb = Owner().Get<engine::Body>();
    _anim = Owner().Get<engine::Animator>();
    _character = Owner().Get<Character>();
    _physicsCheck = Owner().Get<PhysicsCheck>();
    if (_character) {
        _character->OnGetDamage += {this, &PlayerAction::GetHurt};
        _character->OnDie += {this, &PlayerAction::PlayerDead};
    }
    // Input is switched on with the hero and off again when he dies or is destroyed.
    InputMgr::Instance().isStart = true;
    InputMgr::Instance().ChangeKeyboardInfo(E_Input_P, engine::Key::P, E_InputType::Down);
    listeners_.Add<E_RhythmToAttack>(E_Rhythm_Trigger, {this, &PlayerAction::RhythmAtkCallBack});
    listeners_.Add<float>(E_Input_Horizontal, {this, &PlayerAction::PlayerMove});
    listeners_.Add(E_Input_P, {this, &PlayerAction::ChangeSpaceJump});
    MonoMgr::Instance().AddUpdateListener({this, &PlayerAction::IsJumping});
    talk_ = {point, radius};
    talk_.CreatePoint(Owner());
    // A point that was set beforehand is kept.
    if (!currentRespawnPoint) currentRespawnPoint = DefaultRespawnPoint(Owner());
}
void PlayerAction::OnDestroyed() {
    listeners_.Clear();
    InputMgr::Instance().isStart = false;
    // GetInstance(false) may give null during teardown. The pair of object and method must match
    // the one added in OnCreated.
    if (auto* mono = MonoMgr::GetInstance(false)) mono->RemoveUpdateListener({this, &PlayerAction::IsJumping});
}
void PlayerAction::OnFrame() {
    if (isHurt || isDead) return;
    if (DebugExt::IsDeveloper()) DeveloperKeys();
    talk_.DeteMinate(Owner());
}
void PlayerAction::DeveloperKeys() {
    const engine::Input& input = engine::TheInput();
    if (input.Down(engine::Key::L)) FinalAtk();
    if (input.Down(engine::Key::Digit4)) FeverMgr::Instance().AddFever(FeverMgr::MaxFever);
    // Goes straight to the death sequence, without any damage to Character.
    if (input.Down(engine::Key::Digit5)) PlayerDead();
}
void PlayerAction::TellHp() const {
    if (_character) _character->TellHp();
}

// ---------------------------------------------------------------- ways
void PlayerAction::PlayerMove(float num) {
    // While he is hurt the velocity is left alone, so input does not overwrite the push from
    // GetHurt.
    if (isHurt || isDead || !_rb) return;
    // Only x is written, so a jump or fall goes on. An input of -0.5 means half speed to the left,
    // _direction -1 and isRun 0.5.
    _rb->velocity.x = MoveSpeed * num;
    if (num != 0) {
        _direction = num > 0 ? 1 : -1;
        const engine::Vec3 scale = Owner().LocalScale();
        // The x scale becomes exactly 1 or -1, whatever its size was. At zero input he keeps
        // facing the same way.
        Owner().SetLocalScale({static_cast<float>(_direction), scale.y, scale.z});
    }
    if (_anim) _anim->SetFloat("isRun", std::abs(num));
}
void PlayerAction::IsJumping() {
    // True whenever the ground is not felt, so a fall without a jump counts as well.
    if (_anim && _physicsCheck) _anim->SetBool("isJump", !_physicsCheck->isGround);
}
void PlayerAction::Jump() {
    // Tests neither the ground nor CanJump; a caller that depends on them must check first.
    if (!isDead && _rb) _rb->Push({0, JumpPower});
}
void PlayerAction::ApplyBounce(float force, bool resetVelocity) {
    if (!_rb) return;
    // Clearing the fall speed first makes the bounce equally strong after a short or a long fall.
    if (resetVelocity) _rb->velocity.y = 0;
    _rb->Push({0, force});
}
void PlayerAction::ChangeSpaceJump() {
    CanJump = !CanJump;
    engine::Log(std::string("当前空格跳跃状态为:") + (CanJump ? "打开" : "关闭"));
}

// ---------------------------------------------------------------- commands
void PlayerAction::RhythmAtkCallBack(E_RhythmToAttack atkType) {
    if (atkType == E_RhythmToAttack::CloseCombatAtk) Atk();
    else if (atkType == E_RhythmToAttack::RemoteAtk) RemoteAtk();
    else if (atkType == E_RhythmToAttack::Defense) {
        const RhythmNewMgr* judge = RhythmNewMgr::Instance();
        // The shield lasts twice the judge's total time, or 2 * 2 = 4 seconds without a judge.
        Defense(2 * (judge ? judge->TotalTime() : 2));
    }
}
void PlayerAction::Atk() {
    if (_anim) _anim->SetTrigger("isAtk");
}
void PlayerAction::RemoteAtk() {
    ABResMgr::Instance().LoadResAsync<engine::Template>(
        "object", "Missile", {*this, [this](engine::Ref<engine::Template> original) {
                                  // Runs when the load is done, so the missile takes the hero's
                                  // place and direction of that moment, not those of the command.
                                  if (!original) return;
                                  engine::Entity& made = engine::Copy(*original);
                                  made.SetPosition(Owner().Position() + engine::Vec3(0, 1.5f, 0));
                                  if (auto* missile = made.Get<AtkMissile>()) {
                                      missile->moveDir = {static_cast<float>(_direction), 0, 0};
                                  }
                              }});
}
void PlayerAction::Defense(float time) {
    if (_character) _character->Shield(time);
}
void PlayerAction::PlayerInvulnerable(bool isInvulnerable) {
    if (_character) _character->SetAlways(isInvulnerable);
}
// The offset is fixed and does not turn with _direction.
void PlayerAction::FinalAtk() { FeverMgr::Instance().PlayFinalSkill(Owner().Position() + engine::Vec3(-15, 5, 0)); }

// ---------------------------------------------------------------- hurt, death, back again
void PlayerAction::GetHurt(engine::Ref<engine::Entity> attacker) {
    isHurt = true;
    if (_rb) {
        // Positive when the attacker is to the left: a hero at 5 and an attacker at 3 give 2, a
        // push to the right. No attacker, or one at the same x, gives no push.
        const float way = attacker ? Owner().Position().x - attacker->Position().x : 0;
        // Stopping him first keeps his earlier speed out of the push.
        _rb->velocity = {0, 0};
        if (std::abs(way) > 0.00001f) _rb->Push({way > 0 ? HurtPower : -HurtPower, 0});
    }
    PlayHurt();
    TellHp();
}
void PlayerAction::PlayHurt() {
    if (_anim) _anim->SetTrigger("hurt");
}
void PlayerAction::OnContactEnter(const engine::Contact& contact) {
    // Contacts of another entity's collider, such as a child's, do not kill him.
    if (&contact.own.Owner() == &Owner() && contact.other.Owner().tag == "DieLine") PlayerDead();
}
void PlayerAction::PlayerDead() {
    isDead = true;
    if (_rb) _rb->velocity = {0, 0};
    InputMgr::Instance().isStart = false;
    // Listeners run while isDead is still set and before he is moved to the respawn point.
    EventCenter::Instance().EventTrigger(E_Player_Die);
    PlayDeadAnim();
    // Called at once, without waiting for the animation, so when PlayerDead returns he is alive
    // again with full hit points.
    Restart();
}
void PlayerAction::PlayDeadAnim() {
    if (_anim) _anim->SetBool("isDead", true);
}
void PlayerAction::Restart() {
    // Without a respawn point he comes back where he died.
    if (currentRespawnPoint) Owner().SetPosition(currentRespawnPoint->Position());
    isHurt = isDead = false;
    if (_character) _character->Rebirth();
    // Must follow Rebirth, or the bar would be told the old hit points.
    TellHp();
    if (_anim) _anim->SetBool("isDead", false);
    InputMgr::Instance().isStart = true;
}
// The point must not be null, since its name is read for the log.
void PlayerAction::SetCurrentRespawnPoint(const engine::Ref<engine::Entity>& respawnPoint) {
    currentRespawnPoint = respawnPoint;
    engine::Log("复活点已更新为: " + respawnPoint->name);
}

}  // namespace game::tabbyfray
