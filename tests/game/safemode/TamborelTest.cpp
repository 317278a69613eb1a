#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

#include "engine/base/Log.h"
#include "engine/draw/Screen.h"
#include "engine/files/Resources.h"
#include "engine/host/Host.h"
#include "engine/scene/Assets.h"
#include "engine/sound/AudioSource.h"
#include "game/safemode/tamborel/field/LaneController.h"
#include "game/safemode/tamborel/field/SpawnerController.h"
#include "game/safemode/tamborel/menu/SongCardUI.h"
#include "game/safemode/tamborel/menu/SongListSO.h"
#include "game/safemode/tamborel/play/GameplayController.h"
#include "game/safemode/tamborel/play/NotePrecisionLogic.h"
#include "game/safemode/tamborel/play/ScoreCounter.h"
#include "game/themes/backgrounds/ScaleToFill.h"

namespace game::tamborel {
namespace {

struct Tamborel : testing::Test {
    Tamborel() { host.RunFor(1.5); }
    GameplayController& Play() { return *GameplayController::Instance(); }
    static SongDataConfig Song(const std::string& name) {
        return engine::TheAssets().Load<SongListSO>("config/tamborel/songs")->SongData.At(name);
    }
    engine::LogCapture log;
    engine::Host host{{.headless = true, .scene = "tamborel/SafeMode_Tamborel_Gameplay"}};
};

}  // namespace

TEST_F(Tamborel, FruitLandsOnItsStrokeOfTheRecording) {
    Play().SetAutoPlay(true);
    int hits = 0;
    double farthest = 0;
    Play().OnNoteHit += [&](float late, engine::Vec3) {
        const float stroke = Play().ElapsedTime() - Play().NoteTravelTime() - late;
        farthest = std::max(farthest, std::abs(Play()._bgmTrack->Time() - static_cast<double>(stroke)));
        ++hits;
    };
    ASSERT_TRUE(Play().LoadLevel(Song("oh-susanna")));
    host.RunFor(20);
    host.PauseFor(10);
    host.RunFor(20);
    EXPECT_GT(hits, 50);
    EXPECT_LT(farthest, 0.05);
}

TEST_F(Tamborel, AnotherSongBeginsWithoutPoints) {
    Play().SetAutoPlay(true);
    const SongDataConfig first = Song("kumbaya");
    Play().LoadLevel(first);
    EXPECT_FALSE(Play().LoadLevel(Song("ode-to-joy")));  // not while one is played
    host.RunFor(10);
    EXPECT_GT(Play()._scoreCounter->Score(), 0);
    Play().EndGame();
    EXPECT_GT(GameplayController::GetSongScorePercent(first), 0.02f);
    EXPECT_GT(Play()._scoreCounter->Score(), 0);  // it can be read until the cover is closed
    host.RunFor(0.3);                             // what still flies must not count
    Play().LoadLevel(Song("ode-to-joy"));
    EXPECT_EQ(Play()._scoreCounter->Score(), 0);
}

TEST_F(Tamborel, TheFieldFollowsTheScreen) {
    engine::Screen& screen = engine::TheScreen();
    const auto beachFills = [&] {
        const engine::Vec3 beach = Play()._scale->bounds;
        return beach.y > 19.99f && beach.x > 19.99f * screen.Size().x / screen.Size().y;
    };
    EXPECT_TRUE(beachFills());
    for (const int height : {500, 1920}) {  // across, and upright again
        screen.height = height;
        screen.changed();
        const float width = 20.0f * 1080 / static_cast<float>(height);
        EXPECT_TRUE(beachFills());
        EXPECT_NEAR(Play()._laneController->GetLanePoint(0).x, -width / 3, 0.01);
        EXPECT_NEAR(Play()._spawnerController->GetSpawnPoint("A")[0].Position.x, 0.42f - width / 2, 0.01);
    }
    host.RunFor(0.1);
    EXPECT_EQ(Play()._laneController->Owner().Children().size(), 3u);  // the drums
}

TEST_F(Tamborel, JudgesByWindowsThatStayAndRatesSongs) {
    NotePrecisionLogic judge(Play(), nullptr);
    const std::pair<float, int> taps[] = {{-0.09375f, 40}, {0.1f, 30}, {0.1875f, 30}, {0.2f, 20}, {-0.26f, 0}};
    for (const auto& [late, points] : taps) EXPECT_EQ(judge.ProcessNote(late).Score, points) << late;
    judge.Dispose();
    const std::pair<double, int> results[] = {{0.69, 0}, {0.70, 1}, {0.89, 1}, {0.90, 2}, {0.99, 2}, {1.0, 3}};
    for (const auto& [ratio, state] : results) EXPECT_EQ(SongCardUI::StateOf(ratio), state) << ratio;
}

TEST_F(Tamborel, DamagedChartsStartNothing) {
    const std::string folder = testing::TempDir() + "charts";
    std::filesystem::create_directories(folder);
    const std::string head("MThd\0\0\0\6\0\1\0\1\1\xE0", 14), two("MThd\0\0\0\6\0\1\0\2\1\xE0", 14);
    const auto track = [](const std::string& events) {
        return std::string("MTrk\0\0\0", 7) + static_cast<char>(events.size()) + events;
    };
    const std::string tempo("\0\xFF\x51\3\7\xA1\x20", 7), noTempo("\0\xFF\x51\3\0\0\0", 7),
        drum("\0\xFF\3\4kick\0\x90\x3C\x64\x10\x80\x3C\0", 16),
        position("\0\xFF\3\x08position\0\x90\x46\x64\x10\x80\x46\0", 20);
    const std::pair<const char*, std::string> charts[] = {{"picture", "\x89PNG"},
                                                          {"cut", (head + track(tempo + drum)).substr(0, 30)},
                                                          {"no-position", head + track(tempo + drum)},
                                                          {"no-tempo", head + track(position)},
                                                          {"tempo-0", two + track(noTempo + drum) + track(position)},
                                                          {"empty", ""}};
    for (const auto& [name, bytes] : charts) std::ofstream(folder + "/" + name + ".mid", std::ios::binary) << bytes;
    engine::TheResources().AddRoot(folder);
    for (const auto& [name, bytes] : charts) {
        log.lines.clear();
        SongDataConfig song = Song("kumbaya");
        song.Midi = name;
        EXPECT_FALSE(Play().LoadLevel(song)) << name;
        EXPECT_FALSE(Play().IsPlaying()) << name;
        EXPECT_TRUE(log.Has("[LevelLoader] ")) << name;
    }
}

}  // namespace game::tamborel
