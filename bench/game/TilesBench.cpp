#include <benchmark/benchmark.h>

#include "engine/base/PerRun.h"
#include "engine/scene/World.h"
#include "game/tiles/held/TileTraceRenderer.h"
#include "game/tiles/held/TileWavyRenderer.h"

using namespace game;

// Wanted: less than 0.05 ms.
static void BentStripIsCutAnew(benchmark::State& state) {
    auto& strip = engine::Create("Strip").Add<TileTraceRenderer>();
    strip._cornerRadius = 1.8f;
    strip._cornerSegments = 12;
    strip.SetSize(2.46f, 0);
    strip.SetPoints({{0, 0, 0}, {0, 8, 0}, {5, 11, 0}, {5, 16, 0}, {2, 19, 0}, {2, 24, 0}, {0, 27, 0}, {0, 32, 0}});
    for (auto _ : state) strip.GenerateShrinkingMesh(strip.Height() - 1);
    engine::PerRunBase::EndRun();
}
BENCHMARK(BentStripIsCutAnew)->Unit(benchmark::kMicrosecond);

static void WavyStripIsCutAnew(benchmark::State& state) {
    auto& strip = engine::Create("Strip").Add<TileWavyRenderer>();
    strip._segmentsPerWave = 48;
    strip._waveCurve = engine::Curve::FromText("~ 0 0.5@0.25 1@0.5 0.5@0.75 0");
    strip._widthCurve = engine::Curve::Flat(1);
    strip.SetSize(2.46f, 32);
    strip.SetWave(2.46f, 16);
    for (auto _ : state) strip.GenerateShrinkingMesh(strip.Height() - 1);
    engine::PerRunBase::EndRun();
}
BENCHMARK(WavyStripIsCutAnew)->Unit(benchmark::kMicrosecond);
