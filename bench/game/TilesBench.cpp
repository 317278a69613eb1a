#include <benchmark/benchmark.h>

#include "engine/base/PerRun.h"
#include "engine/draw/Drawing.h"
#include "engine/host/Host.h"
#include "engine/scene/World.h"
#include "engine/sound/Clip.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/songs/ConfigSongDataItem.h"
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
    strip._segmentsPerWave = 36;
    strip._waveCurve = engine::Curve::FromText("~ 0 0.5@0.25 1@0.5 0.5@0.75 0");
    strip._widthCurve = engine::Curve::Flat(1);
    strip.SetSize(2.46f, 32);
    strip.SetWave(2.46f, 16);
    for (auto _ : state) strip.GenerateShrinkingMesh(strip.Height() - 1);
    engine::PerRunBase::EndRun();
}
BENCHMARK(WavyStripIsCutAnew)->Unit(benchmark::kMicrosecond);

namespace {

// Eight strips, all held at once. They change their lane twice a second, for ten seconds.
NoteList EightStrips() {
    constexpr int kBends = 20;
    constexpr float kBetween = 0.5f;
    NoteList notes;
    for (int i = 0; i < 8; ++i) {
        auto note = std::make_shared<NoteData>();
        note->type = i % 2 ? NoteDataType::Trace_Tile : NoteDataType::Wavy;
        note->noteOrder = i;
        note->laneIndex = i % 4;
        note->forceLanePos = true;
        note->indexTrack = 1;
        note->duration = note->durationScaleApplied = kBends * kBetween;
        note->midiDuration = kBends * 480;
        note->segmentNoteDuration = std::vector<float>(kBends, kBetween);
        note->segmentLane.emplace();
        for (int bend = 1; bend < kBends; ++bend) note->segmentLane->push_back((i + bend) % 4);
        notes.push_back(std::move(note));
    }
    return notes;
}

}  // namespace

// Wanted: with all that is to be drawn, less than 0.5 ms.
static void FrameWithEightHeldTiles(benchmark::State& state) {
    engine::Host host({.headless = true, .scene = "ScenesManager", .settings = {{"song", "ode-to-joy"}}});
    host.RunFor(5);
    GamePlayCore& core = GamePlayCore::Instance();
    core.isAutoPlay = true;
    constexpr int kRate = 8000;
    core.Stop();
    core.CleanUpTiles();
    core.Setup(std::make_shared<ConfigSongDataItem>(core.Song()), EightStrips(),
               engine::Clip::Make(std::vector<float>(20 * kRate), 1, kRate));
    core.StartGame();
    while (core.elapsedTime < 1 && core.isPlaying) host.Step();
    const auto held =
        std::count_if(core.activeTiles.begin(), core.activeTiles.end(), [](const auto& tile) { return tile->isHit; });
    if (!host.CanDraw()) return state.SkipWithError("there is nothing to draw with");
    if (held != 8) return state.SkipWithError("not all are held");
    const auto show = [&] { return engine::TheDrawing().ListOf(*core.cam).Calls().size(); };
    show();  // pictures are loaded by now
    for (auto _ : state) {
        host.Step();
        benchmark::DoNotOptimize(show());
    }
}
BENCHMARK(FrameWithEightHeldTiles)->Unit(benchmark::kMillisecond)->Iterations(480);
