#include <benchmark/benchmark.h>

#include "engine/host/Host.h"
#include "engine/scene/World.h"
#include "game/app/SceneManager.h"
#include "game/gameplay/tiles/TileStart.h"
#include "game/player/GlobalService.h"
#include "game/session/GamePlaySceneController.h"
#include "game/songs/table/BuiltInSongs.h"

using namespace game;

// From the choice of a song that is on the phone to the frame that waits for the first tap. Wanted: less than 250 ms.
static void SongToStartTile(benchmark::State& state) {
    engine::Host host({.headless = true, .scene = "ScenesManager", .data = "/tmp/noctavia-bench"});
    host.RunFor(1);
    const auto song = FindBuiltInSong("william-tell");
    for (auto _ : state) {
        GlobalService::Instance().SetSongToPlay(song, "", GAME_PLAY_MODE::NORMAL, "bench");
        SceneManager::OpenScene(Scenes::GamePlay);
        const engine::Ref<GamePlaySceneController> before = engine::TheWorld().FindAny<GamePlaySceneController>();
        const auto isReady = [&] {
            const auto* leader = engine::TheWorld().FindAny<GamePlaySceneController>();
            return !before && leader && leader->startTile;
        };
        while (!isReady()) host.Step();
    }
}
BENCHMARK(SongToStartTile)->Unit(benchmark::kMillisecond);
