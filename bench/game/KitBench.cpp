/*
 * Times three tools of the game: sending signals to handlers, building a container with a long
 * chain of services, and merging and reading the configuration. Each has a benchmark of its own,
 * and they share no state.
 */
#include <benchmark/benchmark.h>

#include "engine/files/Resources.h"
#include "game/config/remote/FireBaseConfigManager.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/kit/container/ContainerBuilder.h"
#include "game/kit/signals/SignalBus.h"

using namespace game;

namespace {

struct Beat {
    int number = 0;
};
struct Dancer {
    void On(const Beat& beat) { sum += beat.number; }
    int sum = 0;
};

// Each service asks for the one numbered below it, so resolving Service<199> needs all 200, down
// to Service<0>, which asks for nothing and ends the chain.
template <int n>
struct Service {
    explicit Service(Service<n - 1>& b) : before(b) {}
    Service<n - 1>& before;
};
template <>
struct Service<0> {};

template <std::size_t... I>
void RegisterAll(ContainerBuilder& builder, std::index_sequence<I...>) {
    (builder.Register<Service<static_cast<int>(I)>>(Lifetime::Singleton), ...);
}

}  // namespace

// Wanted: 100,000 signals to ten handlers in less than 20 ms.
static void Signals(benchmark::State& state) {
    SignalBus bus;
    bus.DeclareSignal<Beat>();
    std::array<Dancer, 10> dancers;
    // The bus is given the address of each dancer, so the array must stay in place while signals
    // are fired.
    for (Dancer& dancer : dancers) bus.Subscribe<Beat>({&dancer, &Dancer::On});
    for (auto _ : state) {
        for (int i = 0; i < 100'000; ++i) bus.Fire(Beat{i});
        benchmark::DoNotOptimize(dancers);
    }
}
BENCHMARK(Signals)->Unit(benchmark::kMillisecond);

// Wanted: 200 services in less than 1 ms.
static void ScopeOfTwoHundred(benchmark::State& state) {
    for (auto _ : state) {
        // A new builder each round puts registering, building and resolving into the time; a kept
        // container would already hold its singletons.
        ContainerBuilder builder;
        RegisterAll(builder, std::make_index_sequence<200>());
        benchmark::DoNotOptimize(&builder.Build()->Resolve<Service<199>>());
    }
}
BENCHMARK(ScopeOfTwoHundred)->Unit(benchmark::kMillisecond);

// Wanted: less than 15 ms.
static void GameConfiguration(benchmark::State& state) {
    // The local side is a complete default configuration, while the remote one has a single key,
    // with its number written as text.
    const std::string all = engine::WriteJson(GameConfigFirebase()), remote = R"({"maxContinuePerGame": "9"})";
    for (auto _ : state) {
        GameConfigFirebase model;
        const std::string merged = FireBaseConfigManager::MergeRemoteAndLocalConfig(all, remote);
        benchmark::DoNotOptimize(engine::ReadJson(model, merged, engine::kReplacingJson));
    }
}
BENCHMARK(GameConfiguration)->Unit(benchmark::kMillisecond);
