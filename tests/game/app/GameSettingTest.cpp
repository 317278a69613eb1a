#include "game/app/GameSettingInitial.h"

#include <fstream>

#include "../TestRun.h"
#include "engine/files/Preferences.h"
#include "engine/files/Resources.h"
#include "game/app/boot/GameInitializer.h"
#include "game/assets/files/Encryption.h"
#include "game/config/ConfigManager.h"
#include "game/config/app/GameConfigModel.h"
#include "game/config/app/GameConst.h"
#include "game/songs/table/ConfigSongData.h"

using namespace game;

namespace {

struct GameSetting : TestRun {
    void ComesWith(const std::string& config, const std::string& versions) {
        const std::string place = folder + "/shipped/GameCachedData/";
        std::filesystem::create_directories(place);
        const std::string key = GameConst::GetOldEncryptionKey();
        std::ofstream(place + GameSettingInitial::GAME_CONFIG_FILE) << Encryption::Encrypt(config, key);
        std::ofstream(place + GameSettingInitial::GAME_VERSION_DATA_FILE) << Encryption::Encrypt(versions, key);
        engine::TheResources().SetRoots({folder + "/shipped"});
    }
    static ConfigManager& Manager() { return ConfigManager::Instance(); }
    static GameSettingInitial& Settings() { return GameSettingInitial::Instance(); }
    engine::LogCapture log;
};

}  // namespace

TEST_F(GameSetting, ComesWithTheGame) {
    ComesWith(R"({"startingPriceToContinue": 9, "SCORE_PERFECT": 50})", R"({"config": 4})");
    EXPECT_EQ(Manager().GameConfigs().startingPriceToContinue, 9);
    EXPECT_EQ(Manager().GameConfigs().SCORE_PERFECT, 5);
    EXPECT_EQ(Manager().GameConfigs().SCORE_GREAT, 3);
    EXPECT_EQ(Manager().versionsData->config, 4);
    EXPECT_EQ(Manager().versionsData->localization, 1);
}

TEST_F(GameSetting, IsPlayableWithoutReadableFiles) {
    engine::TheResources().SetRoots({});
    EXPECT_EQ(Manager().GameConfigs().SCORE_PERFECT, 5);
    EXPECT_EQ(Manager().versionsData, nullptr);
}

TEST_F(GameSetting, NewerFilesReplaceTheCopies) {
    ComesWith(R"({"startingPriceToContinue": 9})", R"({"config": 3})");
    Settings().LoadLocalFirst();
    Manager().GameConfigs().startingPriceToContinue = 7;
    Settings().SaveGameConfigData();
    const auto priceAfterStart = [] {
        Settings().LoadLocalFirst();
        Settings().LoadGameConfigDataFromLocal();
        return Manager().configs->startingPriceToContinue;
    };
    EXPECT_EQ(priceAfterStart(), 7);  // the copy is as new
    ComesWith(R"({"startingPriceToContinue": 12})", R"({"config": 4})");
    EXPECT_EQ(priceAfterStart(), 12);
    EXPECT_EQ(Settings().VersionOldLocal().config, 3);
    EXPECT_EQ(engine::ThePreferences().Int(GameConst::PREF_CONFIG_GAME_MODEL), 4);
}

TEST_F(GameSetting, WhatTheToolMadeCanBeRead) {
    if (!engine::TheResources().Find(std::string("GameCachedData/") + GameSettingInitial::GAME_CONFIG_FILE)) {
        GTEST_SKIP() << "tools/prepare makes it";
    }
    const LinkConfig& songs = Manager().GameConfigs().songDataConfigs;
    EXPECT_EQ(songs.GetDataWithCoutryCode("vn")->url, "https://sheets.noctavia.example/song-metadata.tsv");
    EXPECT_EQ(Manager().versionsData->config, 1);
}

TEST_F(GameSetting, SafeModeBringsItsOwnSongs) {
    const auto start = [this] {
        const engine::Task<bool> songs = GameInitializer::LoadSonglistSafeMode();
        Frames(20);
        return songs.Result();
    };
    EXPECT_TRUE(start()) << "without any the main list is all there is";
    EXPECT_EQ(Manager().configSongData(), nullptr);
    std::filesystem::create_directories(folder + "/shipped");
    std::ofstream(folder + "/shipped/safe_mode_songlist") << "id\tname\r\n7\tMoonrise\r\n";
    engine::TheResources().AddRoot(folder + "/shipped");
    EXPECT_FALSE(start());
    ASSERT_TRUE(Manager().configSongData());
    EXPECT_EQ(Manager().configSongData()->records.at(0)->songName, "Moonrise");
    EXPECT_EQ(Manager().configTutorialSongData, Manager().configSongData());
}
