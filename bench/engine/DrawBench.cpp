#include <benchmark/benchmark.h>

#include <ctime>

#include "Stage.h"
#include "engine/draw/Drawing.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/draw/TextRenderer.h"
#include "engine/draw/text/TextLayout.h"
#include "engine/scene/World.h"

using namespace engine;

namespace {

// 5,000 sprites in 20 textures, mixed: what the processor does until the graphics card has its list.
void SubmitSprites(benchmark::State& state) {
    Stage stage;
    std::vector<Sprite*> sprites;
    for (int i = 0; i < 20; ++i) {
        Pixels pixels(100 + i * 10, 200 - i * 5);
        std::fill(pixels.rgba.begin(), pixels.rgba.end(), 255);
        sprites.push_back(&Sprite::Make(Texture::Make(std::move(pixels))));
    }
    Entity& field = Create("field");
    for (int i = 0; i < 5000; ++i) {
        Entity& e = Create("tile", &field);
        e.SetLocalPosition({static_cast<float>(i % 97) * 0.1f - 4.8f, static_cast<float>(i % 193) * 0.1f - 9, 0});
        auto& renderer = e.Add<SpriteRenderer>();
        renderer.sprite = *sprites[static_cast<std::size_t>(i * 7 % 20)];
        renderer.sortingOrder = i % 3;
    }
    const bool moves = state.range(0);
    float y = 0;
    std::size_t calls = 0;
    for (auto _ : state) {
        if (moves) field.SetLocalPosition({0, y += 0.0001f, 0});
        calls = TheDrawing().ListOf(stage.camera).Calls().size();
    }
    state.counters["calls"] = static_cast<double>(calls);
}
BENCHMARK(SubmitSprites)->ArgName("moving")->Arg(0)->Arg(1)->Unit(benchmark::kMillisecond);

double ProcessorSeconds() {  // of this thread: others may keep the machine busy
    timespec now;
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &now);
    return static_cast<double>(now.tv_sec) + static_cast<double>(now.tv_nsec) * 1e-9;
}

// 500 labels a second are some nine in each frame.
void ChangeLabels(benchmark::State& state) {
    Stage stage;
    std::vector<TextRenderer*> labels;
    for (int i = 0; i < 9; ++i) labels.push_back(&Create("label").Add<TextRenderer>());
    int n = 0;
    double longest = 0;
    for (auto _ : state) {
        const double start = ProcessorSeconds();
        for (TextRenderer* label : labels) label->text = "Score " + std::to_string(++n * 37);
        benchmark::DoNotOptimize(TheDrawing().ListOf(stage.camera).Calls().size());
        if (n > 100) longest = std::max(longest, ProcessorSeconds() - start);
    }
    state.counters["longest_ms"] = longest * 1000;
}
BENCHMARK(ChangeLabels)->Unit(benchmark::kMillisecond);

// The alphabet in a size that was not shown before (0), and a text whose letters are all there (1).
void SetTexts(benchmark::State& state) {
    Stage stage;
    TextStyle style;
    TextLayout layout;
    int n = 0;
    for (auto _ : state) {
        if (state.range(0) == 0) style.size = 30.0f + 0.01f * static_cast<float>(n++ % 3000);
        layout.Set(state.range(0) ? "Song " + std::to_string(n++) : "abcdefghijklmnopqrstuvwxyz", style, {900, 60});
    }
}
BENCHMARK(SetTexts)->ArgName("known")->Arg(0)->Arg(1)->Unit(benchmark::kMicrosecond);

// Letters with a rim that were not shown before, at a size of their own each time.
void DrawLetters(benchmark::State& state) {
    const Stage stage;
    TextStyle style;
    style.size = static_cast<float>(state.range(0));
    style.outline = {.width = style.size / 15, .color = {0, 0, 0, 1}};
    TextLayout layout;
    for (auto _ : state) {
        style.size += 0.01f;
        layout.Set("Endless round", style, {}, 1);
    }
}
BENCHMARK(DrawLetters)->ArgName("size")->Arg(40)->Arg(150)->Unit(benchmark::kMillisecond);

}  // namespace
