#pragma once
#include "engine/scene/Component.h"

namespace game::tabbyfray {

// Flies straight and pushes the hero back a step, unless something protects him.
class EnemyMissileObj final : public engine::Component {
public:
    float moveSpeed = 36, lifeTime = 1;
    engine::Vec3 moveDir{-1, 0, 0};
    DESCRIBED(EnemyMissileObj, moveSpeed, lifeTime, moveDir)

private:
    void OnFirstFrame() override;
    void OnFrame() override;
    void OnContactEnter(const engine::Contact& contact) override;
};

}  // namespace game::tabbyfray
