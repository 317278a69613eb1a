#include <benchmark/benchmark.h>

#include <ctime>

#include "engine/draw/Drawing.h"
#include "engine/files/Preferences.h"
#include "engine/host/Host.h"
#include "engine/time/Clock.h"
#include "engine/time/FrameLoop.h"
#include "game/app/SceneManager.h"
#include "game/app/boot/GameInitializer.h"
#include "game/config/app/GameConst.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/session/GamePlaySceneController.h"
#include "game/songs/table/BuiltInSongs.h"

using namespace game;

namespace {

double Milliseconds(clockid_t clock) {
    timespec now{};
    clock_gettime(clock, &now);
    return static_cast<double>(now.tv_sec) * 1e3 + static_cast<double>(now.tv_nsec) / 1e6;
}

// What some frames have cost, in milliseconds.
struct Cost {
    double main = 0;     // of the main thread's processor time
    double longest = 0;  // the most of that in one frame
    double spent = 0;    // on the clock, within the frames: with their waits for workers, and for a busy machine
    double all = 0;      // of all threads, those that nobody waits for included
};

// The game on its list of songs, drawing every frame: pictures and shaders are handed over as on a phone, but the
// window is too small for painting them to count.
class Game {
public:
    static constexpr const char* kAfterIntro = "ScenesManager";
    explicit Game(const std::string& scene = kAfterIntro) : host_({.headless = true, .scene = scene}) {
        host_.CanDraw();
        engine::TheDrawing().eachFrame = true;
        engine::ThePreferences().SetInt("gm_tool_auto_play", 1);
        PlayerDataService::Instance().SetTutorialDone(true);
        engine::TheFrameLoop().Add(engine::Phase::FirstFrames, [this] { begun_ = Milliseconds(CLOCK_MONOTONIC); });
        if (scene == kAfterIntro) host_.RunFor(1);
    }
    Cost Boot() {
        engine::ThePreferences().SetInt(GameConst::IS_NEW_USER, 1);
        return Until([] { return GameInitializer::accessGame(); });
    }
    Cost Choose(const char* name) {
        GlobalService::Instance().SetSongToPlay(FindBuiltInSong(name), "", GAME_PLAY_MODE::NORMAL, "bench");
        SceneManager::OpenScene(Scenes::GamePlay);
        bool wasReady = false;  // the frame after that draws it
        return Until([&] {
            const auto* leader = engine::TheWorld().FindAny<GamePlaySceneController>();
            return std::exchange(wasReady, leader && leader->startTile);
        });
    }
    void GoHome() {
        SceneManager::OpenScene(Scenes::MergeSceneUI_3);
        host_.RunFor(1);
    }
    Cost Wait(double seconds) {
        return Until([end = engine::TheClock().Real() + seconds] { return engine::TheClock().Real() >= end; });
    }

private:
    template <class Done>
    Cost Until(Done done) {
        Cost cost{.all = -Milliseconds(CLOCK_PROCESS_CPUTIME_ID)};
        while (!done()) {
            const double before = Milliseconds(CLOCK_THREAD_CPUTIME_ID);
            host_.Step();
            const double frame = Milliseconds(CLOCK_THREAD_CPUTIME_ID) - before;
            cost.spent += Milliseconds(CLOCK_MONOTONIC) - begun_;
            cost.main += frame;
            cost.longest = std::max(cost.longest, frame);
        }
        cost.all += Milliseconds(CLOCK_PROCESS_CPUTIME_ID);
        return cost;
    }
    double begun_ = 0;  // the latest frame
    engine::Host host_;
};

void Report(benchmark::State& state, const Cost& cost) {
    state.SetIterationTime(cost.main / 1000);
    state.counters["longest_frame_ms"] = cost.longest;
    state.counters["on_the_clock_ms"] = cost.spent;
    state.counters["all_threads_ms"] = cost.all;
}

}  // namespace

// From the intro to the splash's last frame, for a player who has learnt the game. Wanted: less than 300 ms, and no
// frame above 50 ms.
static void LaterStart(benchmark::State& state) {
    for (auto _ : state) Report(state, Game("IntroScene").Boot());
}
BENCHMARK(LaterStart)->UseManualTime()->Iterations(5)->Unit(benchmark::kMillisecond);

// From the choice of a song that is on the phone to the frame that waits for the first tap. Wanted: less than 250 ms.
static void FirstSongToStartTile(benchmark::State& state) {
    for (auto _ : state) Report(state, Game().Choose("william-tell"));
}
BENCHMARK(FirstSongToStartTile)->UseManualTime()->Iterations(5)->Unit(benchmark::kMillisecond);

static void NextSongToStartTile(benchmark::State& state) {
    Game game;
    game.Choose("william-tell");
    for (auto _ : state) {
        game.GoHome();
        Report(state, game.Choose("william-tell"));
    }
}
BENCHMARK(NextSongToStartTile)->UseManualTime()->Iterations(5)->Unit(benchmark::kMillisecond);

// What is left to load must not be felt under the start card, nor when a mood comes. Wanted: no frame above 16 ms.
static void FramesOfTheFirstSong(benchmark::State& state) {
    for (auto _ : state) {
        Game game;
        game.Choose("william-tell");
        state.counters["longest_of_start_card_ms"] = game.Wait(2).longest;
        GamePlayCore::Instance().StartGame();
        Report(state, game.Wait(60));
    }
}
BENCHMARK(FramesOfTheFirstSong)->UseManualTime()->Iterations(1)->Unit(benchmark::kMillisecond);
