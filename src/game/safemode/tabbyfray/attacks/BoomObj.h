#pragma once
#include "engine/scene/Component.h"

namespace game::tabbyfray {

// A bomb on its way down. Nothing stops it.
class BoomObj final : public engine::Component {
public:
    float moveSpeed = 36, lifeTime = 1;
    engine::Vec3 moveDir{0, -1, 0};
    DESCRIBED(BoomObj, moveSpeed, lifeTime, moveDir)

private:
    void OnFirstFrame() override;
    void OnFrame() override;
};

}  // namespace game::tabbyfray
