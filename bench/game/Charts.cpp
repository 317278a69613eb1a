/*
 * Writes a chart as MIDI bytes in memory and times how long the generator takes to turn it into
 * notes. Bytes, song and rules are made once; each round has a new generator, but all share one
 * session.
 */
#include <benchmark/benchmark.h>

#include "../../tests/game/charts/MidiWriter.h"
#include "engine/base/Log.h"
#include "game/charts/MidiNoteGenerator.h"
#include "game/charts/PlainSong.h"

// Three minutes with 2,000 notes: taps, long notes and a slide now and then.
static std::vector<std::uint8_t> LongChart() {
    MidiWriter writer;
    writer.Track("").Tempo(0, 500'000).Track("main2");
    for (int i = 0; i < 2000; i++) {
        const int on = i * 172;
        const bool slides = i % 50 < 2;
        // Note 7 runs from 1204 to 1604 as a long one. Note 50 slides: pitch 98, value 127, from
        // 8600 to 9000, so it overlaps note 51, which starts at 8772.
        writer.Notes({{96 + i % 4, slides ? 127 : 60, on, on + (slides || i % 7 == 0 ? 400 : 100)}});
    }
    return writer.Track("relation").Bytes();
}

static void ReadChart(benchmark::State& state) {
    const engine::LogCapture quiet;
    const auto bytes = LongChart();
    const game::PlainSong song(250);
    const game::midi::ChartRules rules{.kinds = game::midi::ChartNoteKinds::All()};
    game::ChartSession session;
    for (auto _ : state) {
        game::MidiNoteGenerator generator(rules, session);
        generator.GenerateNotes(bytes, &song, {});
    }
}
BENCHMARK(ReadChart)->Unit(benchmark::kMillisecond);
