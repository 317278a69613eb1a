#pragma once
#include "engine/base/math/Math.h"
#include "engine/scene/Component.h"

namespace engine {
class Animator;
}  // namespace engine

namespace game {

// Turns a little and plays its clip, now and then.
class RandomRotateObj : public engine::Component {
public:
    engine::Vec2 limmitRotate{-10, 10}, limmitTimeWait{0, 7};
    engine::Ref<engine::Animator> anm;
    DESCRIBED(RandomRotateObj, limmitRotate, limmitTimeWait, anm)

private:
    void OnEnabled() override { Start(IERandomRotate()); }
    engine::Routine IERandomRotate();
};

}  // namespace game
