// What objects, templates and routines cost in a frame.
#include <benchmark/benchmark.h>

#include "engine/base/Log.h"
#include "engine/scene/Template.h"
#include "engine/time/FrameLoop.h"

using namespace engine;

namespace {

// Does next to nothing in its callback, so a frame of 2,000 of these shows what the calls
// themselves cost.
class Counter : public Component {
public:
    int n = 0;
    DESCRIBED(Counter, n)

protected:
    void OnFrame() override { ++n; }
};
class Mover : public Component {
public:
    Vec3 velocity{1, 2, 0};
    DESCRIBED(Mover, velocity)

protected:
    // Goes through the entity's setter, so the price of a changed position is counted too. The
    // factor is fixed: x grows by 0.01 a frame, whatever step the loop is given.
    void OnFrame() override { Owner().SetLocalPosition(Owner().LocalPosition() + velocity * 0.01f); }
};
// Mixes references, lists, texts, numbers and an event, so that copying a template has fields of
// many kinds to fill and paths to resolve.
class Card : public Component {
public:
    Ref<Entity> home;
    Ref<Card> self;
    std::vector<Ref<Entity>> all;
    std::string title, text;
    float speed = 1, life = 2;
    int lane = 0;
    std::vector<float> times;
    Event<int> hit;
    // Must stay among the described members, because the template text names it in "..:Card.Take".
    void Take(int) {}
    DESCRIBED(Card, home, self, all, title, text, speed, life, lane, times, hit, Take)

protected:
    void OnCreated() override { ++lane; }
    void OnEnabled() override { hit += {this, &Card::Take}; }
};
// Its routines wait in three ways: for the next frame, for a time far away, and for a condition
// that has to be asked again.
class Sleeper : public Component {
public:
    long n = 0;
    bool ready = false;
    Routine EveryFrame() {
        for (;;) {
            co_await NextFrame();
            ++n;
        }
    }
    Routine Long() { co_await Seconds(1e9); }
    Routine Condition() {
        // Nothing here sets ready, so these routines keep waiting. The lambda holds this, so the
        // component must outlive the wait.
        co_await Until([this] { return ready; });
    }
    DESCRIBED(Sleeper, n)
};
// Runs while the program's static values are set up, so the types are known by name before a
// template mentions them.
const bool registered =
    RegisterType<Counter>() && RegisterType<Mover>() && RegisterType<Card>() && RegisterType<Sleeper>();

// The common end of the frame benchmarks; the caller has made its objects already. One frame goes
// by untimed, so that work done only once for new objects stays out of the result.
void Frames(benchmark::State& state) {
    TheFrameLoop().Run(0.016);
    for (auto _ : state) TheFrameLoop().Run(0.016);
    PerRunBase::EndRun();
}

template <class T>
void FrameOf2000(benchmark::State& state) {
    for (int i = 0; i < 2000; ++i) Create("e").Add<T>();
    Frames(state);
}
BENCHMARK(FrameOf2000<Counter>)->Unit(benchmark::kMicrosecond);
BENCHMARK(FrameOf2000<Mover>)->Unit(benchmark::kMicrosecond);

void CopyTemplateOf50(benchmark::State& state) {
    std::string text =
        R"({ "name": "Root", "Counter": {}, "Card": { "self": ".", "home": ".", "title": "a longer title",
                            "times": [1, 2, 3, 4] }, "children": [)";
    // 49 children and the root make the 50 entities. Only the first child goes without a comma
    // before it, and "../Child0" leads each child through its parent to that first one.
    for (int i = 0; i < 49; ++i) {
        text += std::string(i ? "," : "") + R"({ "name": "Child)" + std::to_string(i) +
                R"(", "Counter": {}, "Mover": { "velocity": [1, 2] }, "Card": { "self": ".", "home": "..",
                    "all": ["..", "../Child0"], "title": "a title that is long enough", "text": "short",
                    "times": [1, 2, 3, 4], "hit": "..:Card.Take" } })";
    }
    const auto source = Template::Read(text + "] }", "bench");
    for (auto _ : state) {
        Entity& copy = Copy(*source);
        // Only Copy is timed. The copy still has to go in every round, or the scene would grow
        // with the number of iterations.
        state.PauseTiming();
        Destroy(copy);
        TheFrameLoop().Run(0.016);
        state.ResumeTiming();
    }
    PerRunBase::EndRun();
}
BENCHMARK(CopyTemplateOf50)->Unit(benchmark::kMicrosecond);

template <Routine (Sleeper::*routine)()>
void FrameOf10000Routines(benchmark::State& state) {
    std::vector<Sleeper*> sleepers;
    for (int i = 0; i < 1000; ++i) sleepers.push_back(&Create("e").Add<Sleeper>());
    // Each of the 1,000 sleepers gets ten routines: number 3 starts those for i = 3, 1003 and so
    // on up to 9003.
    for (std::size_t i = 0; i < 10000; ++i) {
        Sleeper& s = *sleepers[i % 1000];
        s.Start((s.*routine)());
    }
    Frames(state);
}
BENCHMARK(FrameOf10000Routines<&Sleeper::Long>)->Name("10,000 routines asleep")->Unit(benchmark::kMicrosecond);
BENCHMARK(FrameOf10000Routines<&Sleeper::Condition>)->Name("10,000 conditions")->Unit(benchmark::kMicrosecond);
BENCHMARK(FrameOf10000Routines<&Sleeper::EveryFrame>)->Name("10,000 routines resumed")->Unit(benchmark::kMicrosecond);

void StartAndEndTasks(benchmark::State& state) {
    for (auto _ : state) {
        // The lambda is called at once with 3, and Result() takes what co_return left, without a
        // frame in between.
        benchmark::DoNotOptimize([](int n) -> Task<int> { co_return n; }(3).Result());
    }
    PerRunBase::EndRun();
}
BENCHMARK(StartAndEndTasks);

}  // namespace
