#include <benchmark/benchmark.h>
#include <stdlib.h>

#include <filesystem>

#include "engine/base/Log.h"
#include "engine/files/DataFolder.h"
#include "engine/time/FrameLoop.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/kit/bus/MessageBus.h"
#include "game/sdk/database/SQLiteTableEvent.h"

using namespace game;

namespace {

constexpr int kBurst = 1000;

// The services are ready, and the database is in a folder of its own.
struct Reporting {
    Reporting() {
        engine::PerRunBase::EndRun();
        engine::TheDataFolder().Open(mkdtemp(folder.data()));
        MessageBus::Instance().Initialize();
        AnalyticsHelper::Initialize();
        for (int i = 0; i < 4; ++i) Settle();
    }
    ~Reporting() {
        engine::PerRunBase::EndRun();
        std::filesystem::remove_all(folder);
    }
    static void Burst() {
        for (int i = 0; i < kBurst; ++i) {
            AnalyticsHelper::LogAnalyticDic(
                "song_click", {{"song_id", i}, {"song_name", "First Star"}, {"location", "home"}, {"song_order", 3}});
        }
    }
    static void Settle() {
        engine::TheFrameLoop().Run(1.0 / 60);
        SQLiteDBActionCoroutine::WaitUntilWritten();
    }

    engine::LogCapture quiet;
    std::string folder = std::filesystem::temp_directory_path() / "noctavia-XXXXXX";
};

}  // namespace

// The main thread's part of 1,000 events and their frame. Wanted: under 16 ms, and so under 30 µs each.
static void LogEvents(benchmark::State& state) {
    const Reporting reporting;
    for (auto _ : state) {
        Reporting::Burst();
        engine::TheFrameLoop().Run(1.0 / 60);
        state.PauseTiming();
        Reporting::Settle();
        state.ResumeTiming();
    }
}
BENCHMARK(LogEvents)->Unit(benchmark::kMillisecond)->Iterations(20);

// Until they are in the database. Wanted: under a second.
static void StoreEvents(benchmark::State& state) {
    const Reporting reporting;
    for (auto _ : state) {
        Reporting::Burst();
        Reporting::Settle();
    }
}
BENCHMARK(StoreEvents)->Unit(benchmark::kMillisecond)->UseRealTime()->Iterations(20);
