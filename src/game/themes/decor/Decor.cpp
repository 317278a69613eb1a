#include "game/themes/decor/Decor.h"

#include "engine/base/math/Random.h"
#include "engine/motion/Tween.h"
#include "engine/motion/TweenValue.h"
#include "engine/motion/animators/Animator.h"
#include "game/themes/decor/SmokeEffect.h"

namespace game {
namespace {

using engine::TheRandom;

using engine::Vec2;

using engine::Vec3;

constexpr float kFireworkDepth = 2500;

float Within(Vec2 range) { return TheRandom().Float(range.x, range.y); }

}  // namespace

void StopClip(const engine::Ref<engine::Animator>& clip) {
    if (clip) clip->SetEnabled(false);
}

bool IsClipPlaying(const engine::Ref<engine::Animator>& clip) {
    return clip && clip->Active() && clip->StateTime() < 1;
}

void FireworkShow::ActiveEffect(float min, float max) {
    if (chain_.run) chain_.End();
    if (pars && Active()) chain_ = Start(Burst(min, max));
}

engine::Routine FireworkShow::Burst(float min, float max) {
    for (;;) {
        co_await engine::UnscaledSeconds(TheRandom().Float(min, max));
        RandomShowEffect();
    }
}

void FireworkShow::RandomShowEffect() const {
    const Vec2 place = RandomPosMove::RandomPos(bottomLeft->LocalPosition(), topRight->LocalPosition());
    tfMain->SetLocalPosition({place, kFireworkDepth});
    tfMain->SetLocalScale(Vec3(TheRandom().Float(minScale, maxScale)));
    PlayClip(pars);
}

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

engine::Routine RandomRotateObj::IERandomRotate() {
    const Vec3 angles = Owner().LocalAngles();
    co_await engine::EndOfFrame();
    for (;;) {
        while (IsClipPlaying(anm)) co_await engine::NextFrame();
        co_await engine::Seconds(Within(limmitTimeWait));
        Owner().SetLocalAngles({angles.x, angles.y, Within(limmitRotate)});
        PlayClip(anm);
    }
}

}  // namespace game
