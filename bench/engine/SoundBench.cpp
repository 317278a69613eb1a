#include <benchmark/benchmark.h>

#include "engine/sound/Mixer.h"

namespace engine {
namespace {

// One second of 32 voices; under 20 ms is under 2% of a core. Steps: as recorded, and at a pitch of their own.
void MixASecond(benchmark::State& state) {
    std::vector<float> noise(kSoundRate * 2 * 10);
    for (std::size_t i = 0; i < noise.size(); ++i) noise[i] = static_cast<float>(i * 7919 % 1000) / 1000 - 0.5f;
    const auto samples = std::make_shared<Samples>(noise, 2, kSoundRate);
    Mixer mixer;
    for (int i = 0; i < 32; ++i) {
        auto take = std::make_shared<Take>();
        take->samples = samples;
        take->loop = true;
        take->speed = take->step = state.range(0) ? 0.7 + i * 0.02 : 1;
        take->volume = 0.03f;
        mixer.Add(std::move(take));
    }
    std::vector<float> out(512 * 2);
    std::int64_t moment = 0;
    for (auto _ : state) {
        for (int i = 0; i < kSoundRate / 512; ++i, moment += 512) mixer.Render(moment, out.data(), 512);
    }
    benchmark::DoNotOptimize(out.data());
}
BENCHMARK(MixASecond)->Arg(0)->Arg(1)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace engine
