#include "game/tiles/older/BoxAnimation.h"

#include "engine/motion/TweenValue.h"

namespace game {

void BoxAnimation::PlayAnm() {
    flying_.End();
    flying_ = Start(Fly());
}

engine::Routine BoxAnimation::Fly() {
    constexpr double kUntilItEnds = 1.2;  // seconds
    canPlay = false;
    engine::MoveLocalTo(Owner(), place, seconds);
    engine::ScaleTo(Owner(), size, seconds).From(engine::Vec3(0));
    co_await engine::Seconds(kUntilItEnds);
    EndAnim();
}

void BoxAnimation::EndAnim() {
    canPlay = true;
    engine::TheTweens().Kill(Owner());
    Owner().SetLocalScale(engine::Vec3(0));
}

}  // namespace game
