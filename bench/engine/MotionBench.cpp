/*
 * Times whole frames while many objects are in motion, first by tweens and then by one particle
 * effect. The objects are built before timing, every frame has a fixed step of 1/60 s, and each
 * benchmark closes with EndRun.
 */
#include <benchmark/benchmark.h>

#include "engine/base/PerRun.h"
#include "engine/motion/TweenValue.h"
#include "engine/particles/Particles.h"
#include "engine/scene/World.h"
#include "engine/time/FrameLoop.h"

using namespace engine;

namespace {

// 500 objects on their way, each by a tween of its own: a whole frame.
void MoveTweens(benchmark::State& state) {
    for (int i = 0; i < 500; ++i) {
        Entity& e = Create("card");
        const Vec3 to(static_cast<float>(i), 3, 0);
        // The loops keep the tweens going: with a single pass of one second they would be over
        // after about 60 frames, and the rest would time an idle scene.
        if (i % 2) MoveTo(e, to, 1).SetLoops(-1, LoopKind::Yoyo);
        else ScaleTo(e, 2, 1).SetEase(Ease::OutBack).SetLoops(-1);
    }
    for (auto _ : state) TheFrameLoop().Run(1 / 60.0);
    PerRunBase::EndRun();
}
BENCHMARK(MoveTweens)->Unit(benchmark::kMillisecond);

// 10,000 lights with all that effects of the game use: a whole frame, and their corners.
void MoveParticles(benchmark::State& state) {
    auto& effect = Create("sparks").Add<Particles>();
    effect.limit = 10000;
    effect.loops = true;
    effect.rate = 10000.0f;
    effect.start.life = Amount(1, 1.2f);
    effect.start.speed = Amount(1, 5);
    effect.start.turn = 90.0f;
    effect.course.size = Amount::FromText("0 1@0.2 0");
    effect.course.color = Shade::FromText("#FFFFFF #FFFFFF00");
    effect.force = {0, -5};
    effect.drag = 1;
    std::vector<Vertex> corners;
    // These 120 frames are two seconds, more than the longest life of 1.2 s, so the effect is full
    // before timing starts. 10,000 births a second with at least one second of life reach the
    // limit of 10,000.
    for (int i = 0; i < 120; ++i) TheFrameLoop().Run(1 / 60.0);
    for (auto _ : state) {
        TheFrameLoop().Run(1 / 60.0);
        // Emptying the vector keeps its memory, so later frames don't pay for growing it again.
        corners.clear();
        effect.Fill(corners, effect.Owner().WorldMatrix(), {});
    }
    state.counters["alive"] = static_cast<double>(effect.Live().size());
    PerRunBase::EndRun();
}
BENCHMARK(MoveParticles)->Unit(benchmark::kMillisecond);

}  // namespace
