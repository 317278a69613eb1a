#include "game/songlists/older/parts/RowParts.h"

#include "engine/base/math/Random.h"
#include "engine/motion/Sequence.h"
#include "engine/motion/TweenValue.h"
#include "engine/time/Clock.h"
#include "game/config/abtest/AbtestController.h"
#include "game/songlists/older/parts/ItemChartControll.h"
#include "game/ui/states/VisualState.h"

namespace game {

using namespace engine;

namespace {

constexpr float kLongestPause = 1.5f;

}  // namespace

void ShowTouchZone(VisualState* zone) {
    if (zone) zone->SetState(1 + AbtestController::Instance().GetOptionAb("AB_TOUCH_ZONE_BTN_PLAY"));
}

void StarSparkle::startEffect() {
    Owner().SetLocalAngles({0, 0, 0});
    Owner().SetLocalScale(Vec3{0});
    const float pause = TheRandom().Float(0, kLongestPause);
    Sequence cycle;
    cycle.Insert(pause, TurnBy(Owner(), {0, 0, 180}, 2 * duration));
    cycle.Insert(pause, ScaleTo(Owner(), scaleTo, duration).SetLoops(2, LoopKind::Yoyo));
    cycle_ = cycle.SetTarget(*this).OnComplete({this, &StarSparkle::startEffect});
}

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
