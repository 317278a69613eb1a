#include "game/songlists/older/parts/RotateEffect.h"

#include "engine/base/math/Random.h"
#include "engine/time/Clock.h"

namespace game {

using namespace engine;

namespace {

constexpr float kLongestPause = 1.5f;

}  // namespace

void RotateEffect::ResetEffect() {
    scale_ = 0;
    direction_ = 1;
    delay_ = timer_ = TheRandom().Float(0, kLongestPause);
    Owner().SetLocalScale(Vec3{0});
}

void RotateEffect::OnFrame() {
    const Clock& clock = TheClock();
    if (timer_ > 0) return void(timer_ -= clock.delta);
    angle_ += rotateSpeed * clock.delta;
    Owner().SetLocalAngles({0, 0, angle_});
    const float step = scaleSpeed * direction_ * clock.delta;
    if (direction_ < 0 && scale_ <= 0) {
        direction_ = 1;
        timer_ = delay_;
        return Owner().SetLocalScale(Vec3{0});
    }
    if (scale_ >= scaleTo) direction_ = -1;
    scale_ += step;
    Owner().SetLocalScale({scale_, scale_, 1});
}

}  // namespace game
