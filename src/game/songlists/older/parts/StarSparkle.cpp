#include "game/songlists/older/parts/StarSparkle.h"

#include "engine/base/math/Random.h"
#include "engine/motion/Sequence.h"
#include "engine/motion/TweenValue.h"

namespace game {

using namespace engine;

namespace {

constexpr float kLongestDark = 1.5f;

}  // namespace

void StarSparkle::startEffect() {
    Owner().SetLocalAngles({0, 0, 0});
    Owner().SetLocalScale(Vec3{0});
    const float pause = TheRandom().Float(0, kLongestDark);
    Sequence cycle;
    cycle.Insert(pause, TurnBy(Owner(), {0, 0, 180}, 2 * duration));
    cycle.Insert(pause, ScaleTo(Owner(), scaleTo, duration).SetLoops(2, LoopKind::Yoyo));
    cycle_ = cycle.SetTarget(*this).OnComplete({this, &StarSparkle::startEffect});
}

}  // namespace game
