#include "game/themes/decor/RandomRotateObj.h"

#include "engine/base/math/Random.h"
#include "game/themes/decor/Clips.h"

namespace game {
namespace {

using engine::Vec3;

float AnyOf(engine::Vec2 range) { return engine::TheRandom().Float(range.x, range.y); }

}  // namespace

engine::Routine RandomRotateObj::IERandomRotate() {
    const Vec3 angles = Owner().LocalAngles();
    co_await engine::EndOfFrame();
    for (;;) {
        while (IsClipPlaying(anm)) co_await engine::NextFrame();
        co_await engine::Seconds(AnyOf(limmitTimeWait));
        Owner().SetLocalAngles({angles.x, angles.y, AnyOf(limmitRotate)});
        PlayClip(anm);
    }
}

}  // namespace game
