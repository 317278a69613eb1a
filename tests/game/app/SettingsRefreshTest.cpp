// Newer constants and versions from the server, as testers fetch them.
#include "../assets/AssetRun.h"
#include "engine/files/Preferences.h"
#include "engine/host/Device.h"
#include "game/app/GameSettingInitial.h"
#include "game/config/ConfigManager.h"
#include "game/config/app/GameConfigModel.h"
#include "game/config/app/GameConst.h"

using namespace game;

namespace {

struct SettingsRefresh : AssetRun {
    SettingsRefresh() { Settle(); }
    void Settle() {
        Settings().gameVersionFileURL = "https://files.test/versions.json";
        Settings().configFileURL = "https://files.test/config.json";
    }
    static GameSettingInitial& Settings() { return GameSettingInitial::Instance(); }
    static ConfigManager& Manager() { return ConfigManager::Instance(); }
    engine::LogCapture log;
};

}  // namespace

TEST_F(SettingsRefresh, VersionsAreNeededOnlyWhereThereAreNone) {
    Manager().versionsData = nullptr;
    engine::TheDevice().network = engine::Network::None;
    EXPECT_EQ(Await(Settings().RefreshGameVersionsData()), "Fail to initial game version file");
    engine::TheDevice().network = engine::Network::Wifi;
    server.files["versions.json"] = "<html>";
    EXPECT_EQ(Await(Settings().RefreshGameVersionsData()), "Error trying to parse game version data \n ");
    server.files["versions.json"] = R"({ "config": 7 })";
    EXPECT_EQ(Await(Settings().RefreshGameVersionsData()), "");
    EXPECT_TRUE(log.Has("FILE VERSION: Save file version data: 7"));
    server.files.clear();
    EXPECT_EQ(Await(Settings().RefreshGameVersionsData()), "") << "the ones that are there will do";
    EXPECT_TRUE(log.Has("Failed to download game versions data from the Internet, using local"));
    EXPECT_EQ(Manager().versionsData->config, 7);
}

TEST_F(SettingsRefresh, ConstantsComeOnceForEachVersion) {
    const auto refresh = [this] {
        const auto result = Await(Settings().RefreshGameConfigData());
        return std::pair(result.isCurrent, Manager().GameConfigs().startingPriceToContinue);
    };
    const int shipped = Manager().GameConfigs().startingPriceToContinue;
    server.files["config.json"] = "<html>";
    EXPECT_EQ(refresh(), std::pair(false, shipped));
    server.files["config.json"] = R"({ "startingPriceToContinue": 12 })";
    EXPECT_EQ(refresh(), std::pair(true, 12));
    server.files["config.json"] = R"({ "startingPriceToContinue": 13 })";
    EXPECT_EQ(refresh(), std::pair(true, 12)) << "it is of this version";
    NextRun();
    Settle();
    EXPECT_EQ(refresh(), std::pair(true, 12)) << "from the data folder";
    Manager().versionsData->config = 9;
    EXPECT_EQ(refresh(), std::pair(true, 13));
    EXPECT_EQ(engine::ThePreferences().Int(GameConst::PREF_CONFIG_GAME_MODEL), 9);
}

TEST_F(SettingsRefresh, ASheetsAddressesSurviveAnotherConfiguration) {
    GameConfigModel model;
    auto links = GameSettingInitial::ClearConfigBeforeOverWrite(model);
    EXPECT_TRUE(model.songDataConfigs.listData.empty() && model.levelDataConfigs.listData.empty());
    GameSettingInitial::CheckImportDataConfigs(model, std::move(links));
    EXPECT_TRUE(model.songDataConfigs.GetDataWithCoutryCode("vn"));
    EXPECT_TRUE(model.levelDataConfigs.GetDataWithCoutryCode("vn"));
}
