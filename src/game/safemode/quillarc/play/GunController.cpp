/*
 * Fires one bullet per due note, with a damage drawn from the player's upgrades. The note itself
 * isn't looked at: its event makes Shoot take a bullet from the pool at the fire point and send it
 * to the top edge of the wall. OnFirstFrame derives the shot's duration from _moveDuration, so a
 * later change to that field alters moves but not shots.
 */
#include "game/safemode/quillarc/play/GunController.h"

#include "engine/base/math/Random.h"
#include "engine/motion/TweenValue.h"
#include "engine/motion/animators/Animator.h"
#include "game/safemode/quillarc/events/EventManager.h"
#include "game/safemode/quillarc/flow/GlobalService.h"
#include "game/safemode/quillarc/play/Bullet.h"
#include "game/safemode/quillarc/play/GameController.h"
#include "game/safemode/quillarc/play/PlayPool.h"

namespace game::quillarc {

// Each step of an upgrade gives one more quill in a hundred the damage that the upgrade is named after.
static int DrawDamage() {
    int damage = 1;
    // Each upgrade draws by itself, and the highest damage wins instead of a sum: if 2 and 3 both
    // succeed, the damage is 3.
    for (const UpgradeItemData& upgrade : GlobalService::userData().upgrades) {
        if (engine::TheRandom().Chance(static_cast<float>(upgrade.level) / 100))
            damage = std::max(damage, upgrade.itemId);
    }
    return damage;
}

void GunController::OnEnabled() {
    Listen(EventManager::SubscribeNoteTrigger({this, &GunController::Shoot}));
    Listen(EventManager::SubscribeTapEvent({this, &GunController::OnShoot}));
}
void GunController::OnFirstFrame() {
    _shootDuration = GameController::TIME_ANIMATION - _moveDuration;
    if (!_animator) _animator = Owner().GetBelow<engine::Animator>();
}

void GunController::Shoot(const SafeModeNoteData&) {
    constexpr float kFlight = 6;  // multiplied with the shot's own duration
    if (_animator) _animator->SetTrigger("Shoot");
    if (!_firePoint) return;
    const float top = GameController::ScreenSize().y / 2 - GameController::TOP_OFFSET;
    Bullet* bullet = Spawn(_bulletPrefabs, _firePoint->Position());
    if (!bullet) return;
    // Set for each shot, as a pooled bullet may still have the damage of its last one.
    bullet->damage = DrawDamage();
    bullet->Fly(top, _shootDuration * kFlight);
}

void GunController::MoveToLane(int lane, engine::Delegate<void()> callBack) {
    engine::Vec3 place = Owner().Position();
    place.x = GameController::LaneX(lane);
    engine::Tween moving = engine::MoveTo(Owner(), place, _moveDuration);
    if (callBack) moving.OnComplete(std::move(callBack));
}

}  // namespace game::quillarc
