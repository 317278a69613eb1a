/*
 * Times JSON reading and writing on the same made-up table of 6,200 rows. The table, or its text,
 * is built before the timed loop, and the text that is read comes from the engine's own writer, so
 * a change to the described fields reaches both benchmarks.
 */
#include <benchmark/benchmark.h>

#include "engine/base/json/Json.h"

namespace {

struct SongRow {
    int id = 0;
    std::string title, singer, address;
    float speed = 1, length = 0;
    bool isNew = false;
    std::vector<int> stars;
    DESCRIBED(SongRow, id, title, singer, address, speed, length, isNew, stars)
};

std::vector<SongRow> Table() {  // about a megabyte
    std::vector<SongRow> rows;
    for (int i = 0; i < 6200; ++i) {
        // The values go by position, so they must keep the order of the fields. Row 8 gets speed
        // 1.25 + 1/10 = 1.35 and, as 8 % 3 is 2, isNew false.
        rows.push_back({i,
                        "Song number " + std::to_string(i),
                        "A singer of the night",
                        "songs/number/" + std::to_string(i),
                        1.25f + static_cast<float>(i % 7) / 10,
                        93.417f,
                        i % 3 == 0,
                        {10, 20, 30}});
    }
    return rows;
}

void ReadTable(benchmark::State& state) {
    const std::string text = engine::WriteJson(Table());
    for (auto _ : state) {
        std::vector<SongRow> rows;
        // An empty result means no error; the count also catches a table read only in part, and
        // has to match the loop in Table().
        if (!engine::ReadJson(rows, text).empty() || rows.size() != 6200) state.SkipWithError("not read");
    }
    state.SetBytesProcessed(static_cast<std::int64_t>(state.iterations() * text.size()));
}
BENCHMARK(ReadTable)->Unit(benchmark::kMillisecond);

void WriteTable(benchmark::State& state) {
    const std::vector<SongRow> rows = Table();
    for (auto _ : state) benchmark::DoNotOptimize(engine::WriteJson(rows));
}
BENCHMARK(WriteTable)->Unit(benchmark::kMillisecond);

}  // namespace
