#pragma once
#include "engine/scene/Component.h"

namespace game::tabbyfray {

// The hero's missile. It stops at the first thing it touches, unless it passes through all.
class AtkMissile final : public engine::Component {
public:
    float moveSpeed = 36, lifeTime = 1;
    engine::Vec3 moveDir{1, 0, 0};
    bool isAutoDestory = false;
    DESCRIBED(AtkMissile, moveSpeed, lifeTime, moveDir, isAutoDestory)

private:
    void OnFirstFrame() override;
    void OnFrame() override;
    void OnContactEnter(const engine::Contact& contact) override;
    bool _isDestory = false;
};

}  // namespace game::tabbyfray
