#pragma once
#include "game/kit/signals/Listener.h"
#include "game/safemode/quillarc/chart/SafeModeNoteData.h"

namespace engine {
class Animator;
}

namespace game::quillarc {

class Bullet;
struct TapEvent;

// Fires a bullet, one of the porcupine's quills, straight up whenever a note is due.
class GunController final : public Listener {
public:
    engine::Ref<Bullet> _bulletPrefabs;
    engine::Ref<engine::Entity> _firePoint;
    float _moveDuration = 0.2f;  // of MoveToLane; must be below 0.1, as quills fly in the rest of that time
    engine::Ref<engine::Animator> _animator;

    void MoveToLane(int lane, engine::Delegate<void()> callBack = {});
    DESCRIBED(GunController, _bulletPrefabs, _firePoint, _moveDuration, _animator)

private:
    void OnEnabled() override;
    void OnFirstFrame() override;
    void Shoot(const SafeModeNoteData& noteData);
    void OnShoot(const TapEvent& /*tapEvent*/) {}  // the song fires, not the player
    float _shootDuration = 0;
};

}  // namespace game::quillarc
