#include "game/themes/decor/RandomPosMove.h"

#include "engine/base/math/Random.h"
#include "engine/motion/Tween.h"
#include "engine/motion/TweenValue.h"

namespace game {
namespace {

using engine::Vec2;
using engine::Vec3;

float Within(engine::Vec2 range) { return engine::TheRandom().Float(range.x, range.y); }

}  // namespace

Vec3 RandomPosMove::RandomPos(Vec2 min, Vec2 max) { return {Within({min.x, max.x}), Within({min.y, max.y}), 0}; }

void RandomPosMove::OnDisabled() { engine::TheTweens().Kill(Owner()); }

engine::Routine RandomPosMove::RandomMove() {
    while (bottomLeft && topRight) {
        const Vec2 low = bottomLeft->LocalPosition(), high = topRight->LocalPosition();
        const Vec3 start = RandomPos(low, high), end = RandomPos({low.x, start.y}, high), way = end - start;
        Owner().SetLocalPosition(start);
        Owner().SetLocalAngles({0, 0, glm::degrees(std::atan2(-way.x, way.y))});
        const float seconds = glm::length(way) / Within(normalSpeed);
        co_await engine::Seconds(Within(limmitTimeWait));
        engine::MoveLocalTo(Owner(), end, seconds);
        engine::ScaleTo(Owner(), 0, seconds).From(Vec3(1));
        co_await engine::Seconds(seconds);
        engine::TheTweens().Complete(Owner());
    }
}

}  // namespace game
