// The real game is played in a process of its own and killed without a word; this one then starts it again.
#include <gtest/gtest.h>
#include <stdlib.h>

#include <csignal>
#include <filesystem>

#include "engine/files/DataFolder.h"
#include "engine/files/FileWriter.h"
#include "engine/host/Host.h"
#include "game/assets/files/GenericSaveLoad.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/player/log/LogActionService.h"

using namespace game;

namespace {

// The other process runs the test from its beginning: it learns of the folder from its environment.
std::string SharedFolder() {
    constexpr const char* kVariable = "RESTART_TEST_FOLDER";
    char place[] = "/tmp/noctaviaXXXXXX";
    if (!getenv(kVariable)) setenv(kVariable, mkdtemp(place), 1);
    return getenv(kVariable);
}

std::string ProfileInMemory() {
    PlayerDataModel player = PlayerDataService::Instance().GetPlayerData();
    player.last_song_played_id.reset();  // is never written
    return FileUtilities::JsonSerialize(player);
}

void PlayTwiceAndDie(const std::string& folder) {
    engine::Host host(
        {.headless = true, .scene = "ScenesManager", .script = "tests/play/profile.play", .data = folder});
    if (host.Run() != 0) std::_Exit(1);
    engine::TheDataFolder().Write("in memory", ProfileInMemory());
    engine::TheFileWriter().Flush();  // only what was handed to the disk; nothing is saved by it
    std::raise(SIGKILL);
}

TEST(Restart, WhatWasEarnedOutlivesAKilledGame) {
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    const std::string folder = SharedFolder();
    ASSERT_EXIT(PlayTwiceAndDie(folder), testing::KilledBySignal(SIGKILL), "");

    engine::TheDataFolder().Open(folder);
    const std::optional<std::string> saved = engine::TheDataFolder().Read("ProfileService");
    EXPECT_EQ(ProfileInMemory(), engine::TheDataFolder().Read("in memory"));
    PlayerDataService::Instance().ForceSave(true);
    EXPECT_EQ(engine::TheDataFolder().Read("ProfileService"), saved) << "read and written again";
    EXPECT_EQ(LogActionService::Instance().GetLogAction().video_ads, 1);
    engine::PerRunBase::EndRun();
    {
        engine::Host host({.headless = true, .scene = "ScenesManager", .data = folder});
        PlayerDataService& service = PlayerDataService::Instance();
        for (int frame = 0; frame < 10000 && !service.IsInit(); ++frame) host.Step();
        ASSERT_TRUE(service.IsInit() && !service.IsNewUser());
        EXPECT_EQ(service.GetPlayerData().GetPlayerSongData("2")->crown, 3);
        EXPECT_EQ(service.GetPlayerData().LastSongPlayNewID().value().first, 1);
        EXPECT_EQ(std::pair(GlobalService::CountSongStart(), service.GetTappedCount()), std::pair(2, 2));
    }
    std::filesystem::remove_all(folder);
}

}  // namespace
