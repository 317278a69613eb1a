/*
 * Times the average and the dominant colour of one generated cover, together in each round, so the
 * result is the sum of both.
 */
#include <benchmark/benchmark.h>

#include "engine/base/PerRun.h"
#include "engine/draw/Texture.h"
#include "game/kit/media/Texture2DExtensions.h"

// Both analyses of a 600 by 600 cover with all hues and brightnesses in it. Wanted: less than 3 ms.
static void ColoursOfACover(benchmark::State& state) {
    engine::Pixels pixels(600, 600);
    for (int y = 0; y < 600; ++y) {
        for (int x = 0; x < 600; ++x) {
            // The pixel at (300, 150) becomes 127, 63, 194 and 255. No value exceeds 255, so each
            // fits its byte.
            std::ranges::copy(std::array{x * 255 / 600, y * 255 / 600, (x + y) % 256, 255}, pixels.At(x, y));
        }
    }
    const engine::Texture& cover = engine::Texture::Make(std::move(pixels));
    for (auto _ : state) {
        benchmark::DoNotOptimize(game::Texture2DExtensions::SampleAverageColor(cover, {64, 64}, {0, 0, 600, 600}));
        benchmark::DoNotOptimize(game::Texture2DExtensions::SampleDominantColor(cover, {64, 64}, {0, 0, 600, 600}));
    }
    engine::PerRunBase::EndRun();
}
BENCHMARK(ColoursOfACover)->Unit(benchmark::kMillisecond);
