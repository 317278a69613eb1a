/*
 * Carries out the drummed commands of the chapter 1 hero. Rhythm events enter at
 * RhythmActionCallBack, which picks a move, attack, shield, rain or special attack, and several of
 * these ask PlayerFuncMgr first whether the skill is allowed. All walking shares the one tween
 * _moveTweenCore, so EndStep must run before a new move sets its flag. Damage and death come in
 * from Character's events, and Restart undoes both. Steps are counted in PlayerMgr, which listens
 * for the start event sent here.
 */
#include "game/safemode/tabbyfray/hero/PlayerController.h"

#include "engine/draw/Camera.h"
#include "engine/motion/Sequence.h"
#include "engine/motion/TweenValue.h"
#include "engine/space/Body.h"
#include "game/safemode/tabbyfray/attacks/AtkThrowMissie.h"
#include "game/safemode/tabbyfray/attacks/RainSkill.h"
#include "game/safemode/tabbyfray/beat/PlayerFuncMgr.h"
#include "game/safemode/tabbyfray/hero/Character.h"
#include "game/safemode/tabbyfray/hero/PhysicsCheck.h"
#include "game/safemode/tabbyfray/hero/PlayerAnimation.h"
#include "game/safemode/tabbyfray/hero/PlayerMgr.h"
#include "game/safemode/tabbyfray/input/InputMgr.h"

namespace game::tabbyfray {

using enum E_EventType;
using engine::Vec3;

void PlayerController::OnCreated() {
    _playerAnimation = Owner().Get<PlayerAnimation>();
    _character = Owner().Get<Character>();
    _physicsCheck = Owner().Get<PhysicsCheck>();
    // The search includes inactive children, so the thrower is found even while it is switched
    // off.
    _atkThrowMissie = Owner().GetBelow<AtkThrowMissie>(engine::Inactive::Include);
    _rainObj = Owner().Find("RainObj");
    if (_character) {
        _character->OnGetDamage += {this, &PlayerController::GetHurt};
        _character->OnDie += {this, &PlayerController::PlayerDead};
    }
    listeners_.Add<E_RhythmToAction>(E_Rhythm_Trigger, {this, &PlayerController::RhythmActionCallBack});
    // Hands over the configured point and radius. CreatePoint makes a point only when none was
    // set, and stores it in talk_, not in this class's own point.
    talk_ = {point, radius};
    talk_.CreatePoint(Owner());
    // A point set in the scene wins; otherwise the place where he stands now becomes the way back.
    if (!currentRespawnPoint) currentRespawnPoint = DefaultRespawnPoint(Owner());
}
void PlayerController::OnFrame() {
    if (!isHurt && !isDead) talk_.DeteMinate(Owner());
}
void PlayerController::TellHp() const {
    if (_character) _character->TellHp();
}

// ---------------------------------------------------------------- commands
void PlayerController::RhythmActionCallBack(E_RhythmToAction actionType) {
    constexpr float kShieldTime = 6;
    switch (actionType) {
        case E_RhythmToAction::Move: return PlayerMove();
        case E_RhythmToAction::Atk: return PlayerAtk();
        case E_RhythmToAction::Defense: return Defense(kShieldTime);
        case E_RhythmToAction::Rain: return PlayRainSkill();
        case E_RhythmToAction::SpecialAtk: return PlaySpecialAtk();
        default: return;
    }
}

void PlayerController::PlayerMove() {
    if (isHurt || isDead || !PlayerFuncMgr::Instance().CanMove) return;
    if (_physicsCheck && !_physicsCheck->CanMove()) return;
    // EndStep also clears isMoving, so it has to come before the flag is raised.
    EndStep();
    isMoving = true;
    // Kept so that PlayerMoveBack can return here. With the default distance, a step from x = 20
    // stores 20 and ends at 30 after 1.5 seconds.
    _lastPos = Owner().Position();
    _moveTweenCore = engine::MoveTo(Owner(), _lastPos + Vec3(moveDistance, 0, 0), moveTime)
                         .SetEase(engine::Ease::Linear)
                         .OnComplete([this] {
                             isMoving = false;
                             EventCenter::Instance().EventTrigger(E_Player_Move_End);
                         });
    // PlayerMgr counts the step on this event, so the count rises when the step starts and not
    // when it ends.
    EventCenter::Instance().EventTrigger(E_Player_Move_Start);
}

// Takes one step back in the count as well as on the ground, but never counts below zero. No move
// events are sent and isMoving stays down, so neither the step counter nor the walking animation
// takes this for a new step.
void PlayerController::PlayerMoveBack() {
    constexpr float kBack = 10;
    constexpr double kSeconds = 0.8;
    if (isDead || isLevelWinMove) return;
    PlayerMgr& mgr = PlayerMgr::Instance();
    if (mgr.moveStep > 0) --mgr.moveStep;
    if (_character) _character->curStepNum = mgr.moveStep;
    EndStep();
    // The way begins at x = 0, and he is not sent back beyond it.
    _lastPos.x = std::max(_lastPos.x, 0.0f);
    _moveTweenCore = engine::MoveTo(Owner(), _lastPos, kSeconds).SetEase(engine::Ease::Linear).OnComplete([this] {
        // Prepares a further retreat: after going back from 30 to 20, the stored place becomes 10,
        // so the next call goes there.
        _lastPos = Owner().Position() - Vec3(kBack, 0, 0);
    });
}

// Stops the running tween and drops both walking flags, so that two moves never pull at the
// position together and no flag outlives its move.
void PlayerController::EndStep() {
    _moveTweenCore.Kill();
    isMoving = isLevelWinMove = false;
}
// Skips the checks of a drummed step, leaves _lastPos alone and sends no events, so the walk is
// not counted. The target must be set; its position is read once, and he does not follow it if it
// moves later.
void PlayerController::PlayerMove(const engine::Ref<engine::Entity>& target, float moveT) {
    EndStep();
    isMoving = true;
    _moveTweenCore =
        engine::MoveTo(Owner(), target->Position(), moveT).SetEase(engine::Ease::Linear).OnComplete([this] {
            isMoving = false;
        });
}
void PlayerController::PlayerMove(Vec3 targetPos, float moveT, const engine::Delegate<void()>& moveEndCall,
                                  bool needSmoke) {
    EndStep();
    // Picks which flag marks this walk: isMoving with smoke, isLevelWinMove without. While the
    // latter is up, PlayerMoveBack refuses to run.
    bool PlayerController::* flag = needSmoke ? &PlayerController::isMoving : &PlayerController::isLevelWinMove;
    this->*flag = true;
    _moveTweenCore = engine::MoveTo(Owner(), targetPos, moveT).SetEase(engine::Ease::Linear).OnComplete([=, this] {
        // The flag goes down before the callback runs, so a callback that starts another walk
        // keeps that walk's flag raised.
        this->*flag = false;
        if (moveEndCall) moveEndCall();
    });
}

void PlayerController::PlayerAtk() {
    if (!PlayerFuncMgr::Instance().CanAttack) return;
    if (_playerAnimation)
        engine::After(atkDelayTime, {_playerAnimation.Get(), &PlayerAnimation::PlayerAtk}).SetLife(*this);
    EventCenter::Instance().EventTrigger<int>(E_Player_Attack, PlayerMgr::Instance().moveStep);
}

void PlayerController::ShowShield(bool on) {
    if (engine::Entity* shield = Owner().Find("imgShield")) shield->SetActive(on);
}
void PlayerController::Defense(float time) {
    if (!PlayerFuncMgr::Instance().CanShield || !_character) return;
    if (_playerAnimation) _playerAnimation->PlayShield();
    // Character keeps the time; its callback takes the shield picture away again.
    _character->AddInvulnerable(time, {*this, [this] { ShowShield(false); }});
    ShowShield(true);
}
// Unlike Defense this has no time limit: protection and shield picture stay until it is called
// with false.
void PlayerController::PlayerInvulnerable(bool isInvulnerable) {
    if (!_character) return;
    _character->SetAlways(isInvulnerable);
    ShowShield(isInvulnerable);
}

void PlayerController::PlayRainSkill() {
    constexpr float kAhead = 8;
    constexpr double kSeconds = 1.6;
    if (!PlayerFuncMgr::Instance().CanRain || !_rainObj) return;
    // Set before the object is activated, so that the skill already finds the flag up when it
    // wakes.
    if (auto* skill = _rainObj->Get<RainSkill>()) skill->beActive = true;
    _rainObj->SetActive(true);
    const engine::Camera* camera = engine::Camera::Main();
    if (engine::Entity* cloud = _rainObj->Find("RainPos"); cloud && camera) {
        const Vec3 here = Owner().Position();
        // The cloud hangs 8 units ahead of him, so x = 20 gives 28. Its height comes from the
        // camera's view, whatever his own height is.
        cloud->SetPosition({here.x + kAhead, camera->ViewportToWorld({0, 1, 0}).y, here.z});
    }
    engine::After(kSeconds, {this, &PlayerController::StopRain}).SetLife(*this);
}
void PlayerController::StopRain() {
    if (_rainObj) _rainObj->SetActive(false);
}
void PlayerController::PlaySpecialAtk() {
    if (PlayerFuncMgr::Instance().CanSpecialAtk && _atkThrowMissie) _atkThrowMissie->ApplySpecialAtk();
}

// ---------------------------------------------------------------- hurt, death, back again
void PlayerController::GetHurt(engine::Ref<engine::Entity>) {
    // Blocks further steps and talking until EndHurt or Restart clears it.
    isHurt = true;
    if (_playerAnimation) _playerAnimation->PlayHurt();
    TellHp();
}
void PlayerController::PlayerDead() {
    isDead = true;
    // Without this the tween would carry the dead hero on to the end of his step; the body's own
    // speed is cleared below for the same reason.
    EndStep();
    if (auto* body = Owner().Get<engine::Body>()) body->velocity = {0, 0};
    TellHp();
    EventCenter::Instance().EventTrigger(E_Player_Die);
}
void PlayerController::Restart() {
    if (currentRespawnPoint) Owner().SetPosition(currentRespawnPoint->Position());
    isHurt = isDead = false;
    if (_character) _character->Rebirth();
    // Comes after Rebirth, so that the hit points told are those of the revived hero.
    TellHp();
    InputMgr::Instance().isStart = true;
}
// The point must be set, because its name is read for the log.
void PlayerController::SetCurrentRespawnPoint(const engine::Ref<engine::Entity>& respawnPoint) {
    currentRespawnPoint = respawnPoint;
    engine::Log("复活点已更新为: " + respawnPoint->name);
}

}  // namespace game::tabbyfray
