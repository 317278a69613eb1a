#include "game/home/dress/MenuTouchEffect.h"

#include "engine/base/math/Random.h"
#include "engine/draw/Camera.h"

namespace game {

engine::Routine MenuTouchEffect::GuardCameraDepth() const {
    for (int i = 0; i < 30 && touchCamera; ++i) {
        touchCamera->depth = 0;
        co_await engine::Seconds(0.05);
    }
}

engine::Routine MenuTouchEffect::SpawnTriangles() {
    for (;;) {
        co_await engine::Seconds(3);
        for (const auto& anchor : {leftSpawnTriangle, rightSpawnTriangle}) {
            if (engine::TheRandom().Int(0, 2) != 1) continue;
            engine::Entity& effect = pool_.Take(*triangle, anchor.Get());
            effect.SetLocalPosition(engine::Vec3(0));
            StartStep(pool_.ReturnAfter(engine::TheRandom().Float(2, 3), effect));
        }
        co_await engine::Seconds(3);
    }
}

}  // namespace game
