#pragma once
#include "game/safemode/tabbyfray/enemies/Enemy.h"
#include "game/safemode/tabbyfray/view/CameraImpulse.h"

namespace game::tabbyfray {

// Drops in beside the hero and goes along with each of his steps.
class ChaseStopEnemy final : public Enemy {
public:
    engine::Vec3 playerOffset{-8, 0, 0};
    CameraImpulse* Impulse() const { return Owner().Get<CameraImpulse>(); }
    DESCRIBED(ChaseStopEnemy, playerOffset)

private:
    void OnCreated() override;
    void OnEnabled() override;
    void OnFirstFrame() override;
    void OnDisabled() override;
    void OnLevelEnd();
};

}  // namespace game::tabbyfray
