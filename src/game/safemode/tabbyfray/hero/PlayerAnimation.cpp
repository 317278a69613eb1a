/*
 * Turns the hero's state into animation and sound. Lasting states are copied from
 * PlayerController's flags on each frame, while single moments go through Trigger, which sets an
 * animator trigger and may play a sound with it.
 */
#include "game/safemode/tabbyfray/hero/PlayerAnimation.h"

#include "engine/motion/animators/Animator.h"
#include "game/safemode/tabbyfray/hero/PlayerController.h"
#include "game/safemode/tabbyfray/sound/MusicMgr.h"

namespace game::tabbyfray {

void PlayerAnimation::OnCreated() {
    _animator = Owner().Get<engine::Animator>();
    _playerController = Owner().Get<PlayerController>();
}
void PlayerAnimation::OnFrame() {
    // Both components are looked up once in OnCreated; without either of them nothing is copied.
    if (!_animator || !_playerController) return;
    _animator->SetBool("isMoving", _playerController->isMoving);
    _animator->SetBool("levelWinMove", _playerController->isLevelWinMove);
    _animator->SetBool("isDead", _playerController->isDead);
}
void PlayerAnimation::Trigger(const char* name, const char* sound) {
    // A missing animator does not silence the sound, since the two are checked separately.
    if (_animator) _animator->SetTrigger(name);
    if (sound) MusicMgr::Instance().PlaySound(sound);
}
void PlayerAnimation::PlaySmokeSound() { MusicMgr::Instance().PlaySound("smoke"); }
void PlayerAnimation::PlayAtkSound() { MusicMgr::Instance().PlaySound("attack"); }
void PlayerAnimation::PlayShieldSound() { MusicMgr::Instance().PlaySound("cat_huh"); }
void PlayerAnimation::PlayRainSound() { MusicMgr::Instance().PlaySound("cat_happy"); }

}  // namespace game::tabbyfray
