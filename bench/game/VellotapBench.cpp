#include <benchmark/benchmark.h>

#include <algorithm>

#include "../../tests/game/safemode/VellotapPlay.h"
#include "Allocations.h"
#include "engine/time/BusyTime.h"

namespace {

constexpr float kWindow = 10;  // seconds

// When the most notes come within the window.
float FullestSeconds(const game::vellotap::MidiParser::Notes& notes) {
    std::size_t most = 0;
    float start = 0;
    for (std::size_t i = 0, end = 0; i < notes.size(); ++i) {
        while (end < notes.size() && notes[end]->time < notes[i]->time + kWindow) ++end;
        if (end - i > most) most = end - i, start = notes[i]->time;
    }
    return start;
}

}  // namespace

// The fastest song, with a player who hits everything. Wanted: a median of less than 0.15 ms of processor time, and no
// frame of more than 1 ms.
static void VellotapFullestSeconds(benchmark::State& state) {
    VellotapPlay game;
    if (!game.Open("korobeiniki")) return state.SkipWithError("the song did not begin");
    const float start = FullestSeconds(VellotapPlay::Play()->NotesData());
    game.PlayTo(start);
    std::vector<double> milliseconds;
    milliseconds.reserve(1000);
    const std::size_t before = allocations;
    for (auto _ : state) {
        while (VellotapPlay::Time() < start + kWindow && VellotapPlay::Play()->IsPlaying()) {
            const double began = engine::BusyMilliseconds();
            game.PlayTo(VellotapPlay::Time() + 0.001f);  // a frame
            milliseconds.push_back(engine::BusyMilliseconds() - began);
        }
    }
    const auto frames = static_cast<double>(milliseconds.size());
    std::ranges::sort(milliseconds);
    state.counters["allocations"] = static_cast<double>(allocations - before) / frames;
    state.counters["median_ms"] = milliseconds[milliseconds.size() / 2];
    state.counters["worst_ms"] = milliseconds.back();
    state.counters["missed"] = VellotapPlay::Play()->UI().GetScoreModel()->MissCount;
}
BENCHMARK(VellotapFullestSeconds)->Unit(benchmark::kMillisecond)->Iterations(1);
