#include "game/themes/decor/FireworkShow.h"

#include "engine/base/math/Math.h"
#include "engine/base/math/Random.h"
#include "game/themes/decor/Clips.h"
#include "game/themes/decor/RandomPosMove.h"

namespace game {
namespace {

using engine::TheRandom;
using engine::Vec2;
using engine::Vec3;

constexpr float kFireworkDepth = 2500;

}  // namespace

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

}  // namespace game
