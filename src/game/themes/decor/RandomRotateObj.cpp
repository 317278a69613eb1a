#include "game/themes/decor/RandomRotateObj.h"

#include "engine/base/math/Random.h"
#include "game/themes/decor/Clips.h"

namespace game {

using engine::Vec3;

engine::Routine RandomRotateObj::IERandomRotate() {
    const Vec3 angles = Owner().LocalAngles();
    engine::Random& chance = engine::TheRandom();
    co_await engine::EndOfFrame();
    for (;;) {
        while (IsClipPlaying(anm)) co_await engine::NextFrame();
        co_await engine::Seconds(chance.Float(limmitTimeWait.x, limmitTimeWait.y));
        Owner().SetLocalAngles({angles.x, angles.y, chance.Float(limmitRotate.x, limmitRotate.y)});
        PlayClip(anm);
    }
}

}  // namespace game
