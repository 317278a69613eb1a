#include "game/safemode/tabbyfray/run/Player2Controller.h"

#include "engine/input/Actions.h"
#include "engine/motion/animators/Animator.h"
#include "engine/time/Clock.h"
#include "game/safemode/tabbyfray/attacks/AttackRangeDetector.h"
#include "game/safemode/tabbyfray/hero/Character.h"
#include "game/safemode/tabbyfray/sound/MusicMgr.h"

namespace game::tabbyfray {

using enum E_EventType;
using engine::ScreenHalf;

// Where a finger strikes while he runs.
static constexpr std::array kHalves{std::pair("<Touchscreen>/leftHalf", ScreenHalf::Left),
                                    std::pair("<Touchscreen>/rightHalf", ScreenHalf::Right)};

void Player2Controller::OnCreated() {
    _character = Owner().Get<Character>();
    _animator = Owner().Get<engine::Animator>();
    attackRangeDetector = Owner().GetBelow<AttackRangeDetector>();
    if (_character) {
        _character->OnGetDamage += {this, &Player2Controller::GetHurt};
        _character->OnDie += {this, &Player2Controller::PlayerDead};
    }
    for (const auto& [action, half] : kHalves) engine::ActionNamed(action).Bind(half);
    Listen(_input.RhythmSystem.performed, {this, &Player2Controller::OnPlayerInput});
    _input.RhythmSystem.Enable();
}
void Player2Controller::OnFirstFrame() {
    isMoving = true;
    OnBossAtkTip(false);
    listeners_.Add<bool>(E_Boss_Gruffpaw_AtkTip, {this, &Player2Controller::OnBossAtkTip});
    listeners_.Add(E_Level_End, {this, &Player2Controller::OnLevelWin});
}
void Player2Controller::OnDisabled() {
    listeners_.Clear();
    _input.RhythmSystem.Disable();
    for (const auto& [action, half] : kHalves) engine::ActionNamed(action).Unbind();
    StopListening();
}
void Player2Controller::OnFrame() {
    if (_animator) _animator->SetBool("isMoving", isMoving);
}
void Player2Controller::OnBossAtkTip(bool isShow) {
    if (srBossAtkTip) srBossAtkTip->Owner().SetActive(isShow);
}

// ---------------------------------------------------------------- strikes
void Player2Controller::OnPlayerInput(const RhythmAction& context) {
    const engine::Vec2 direction = context.ReadValue();
    const bool isPaused = engine::TheClock().scale == 0;
    if (direction.x != 0 && !isDead && !isPaused) PerformAttack(direction);
}
void Player2Controller::PerformAttack(engine::Vec2 direction) {
    const bool isLeft = direction.x < 0;
    if (attackRangeDetector) attackRangeDetector->ApplyAtk(isLeft);
    PlayerAtk(isLeft);
}
void Player2Controller::PlayerAtk(bool isLeft) {
    if (!_animator) return;
    _animator->SetBool("isLeft", isLeft);
    _animator->SetTrigger("isAtk");
}
void Player2Controller::PlayLeftSound() { MusicMgr::Instance().PlaySound("attack"); }
void Player2Controller::PlayRightSound() { MusicMgr::Instance().PlaySound("2-右键攻击", false, 0.5f); }

void Player2Controller::Defense(float time) {
    if (_character) _character->Shield(time);
}
void Player2Controller::PlayerInvulnerable(bool isInvulnerable) {
    if (_character) _character->SetAlways(isInvulnerable);
}

// ---------------------------------------------------------------- hurt and dead
void Player2Controller::TellHp() const {
    if (_character) _character->TellHp();
    EventCenter::Instance().EventTrigger(E_Player_GetDamage);
}
void Player2Controller::GetHurt(engine::Ref<engine::Entity>) {
    isHurt = true;
    if (_animator) _animator->SetTrigger("hurt");
    MusicMgr::Instance().PlaySound("CharacterHurt");
    TellHp();
}
void Player2Controller::PlayerDead() {
    isDead = true;
    if (_animator) _animator->SetBool("isDead", true);
    TellHp();
    EventCenter::Instance().EventTrigger(E_Player_Die);
}

}  // namespace game::tabbyfray
