#pragma once
#include "engine/base/math/Math.h"
#include "engine/scene/Component.h"

namespace game {

// Drifts upwards between two random points and shrinks on its way.
class RandomPosMove : public engine::Component {
public:
    engine::Ref<engine::Entity> bottomLeft, topRight;
    engine::Vec2 limmitTimeWait{1, 10};  // seconds before a drift
    engine::Vec2 normalSpeed{10, 40};
    static engine::Vec3 RandomPos(engine::Vec2 min, engine::Vec2 max);
    DESCRIBED(RandomPosMove, bottomLeft, topRight, limmitTimeWait, normalSpeed)

private:
    void OnEnabled() override { Start(RandomMove()); }
    void OnDisabled() override;
    engine::Routine RandomMove();
};

}  // namespace game
