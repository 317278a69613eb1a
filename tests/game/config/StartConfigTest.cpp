/*
 * Drives the start-up configuration: the choice of A/B test options, the conditions that ask for
 * them, the loading of the reward sheet, and custom values held as text. A test writes into the
 * ConfigManager's models and then runs the controller or loader that reads them. What a device
 * keeps has to outlive NextRun, so the lambdas start and rowsAt begin with it and fill the models
 * again before they look at the result.
 */
#include <fstream>

#include "../CannedServer.h"
#include "../TestRun.h"
#include "engine/files/Preferences.h"
#include "engine/files/Resources.h"
#include "game/app/GameSettingInitial.h"
#include "game/app/boot/LazyConfigLoader.h"
#include "game/config/ConfigManager.h"
#include "game/config/abtest/AbtestController.h"
#include "game/config/app/GameConfigModel.h"
#include "game/config/app/GameVersionModel.h"
#include "game/config/conditions/JsonExpressionEvaluator.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/config/skins/Customers.h"
#include "game/config/tables/RewardTables.h"

using namespace engine;
using namespace game;

namespace {

struct StartConfig : TestRun {
    // The share is the percentage of devices that take part, and the options are weights that
    // divide those devices among the option indexes.
    static AbTestModel Running(const char* name, int share, std::vector<int> options) {
        AbTestModel test;
        test.abName = name;
        test.state = "RUN";
        test.percentUserAb = share;
        test.percentOps = std::move(options);
        return test;
    }
    static void Configure(std::vector<AbTestModel> tests) {
        ConfigManager::Instance().GameConfigsFrb().GetListAllAbtest() = std::move(tests);
    }
    // Levels are 64-bit here so that a sheet can also hold a number too large for the table's own
    // field.
    static std::string Sheet(std::initializer_list<std::int64_t> levels) {
        std::string sheet = "level\tdiamond\tcoin\tsong\tcontinue_item\n";
        for (const std::int64_t level : levels) sheet += std::to_string(level) + "\t0\t50\t0\t0\n";
        return sheet;
    }
    LogCapture log;
};

constexpr const char* kSongs = "AB_SONG_CONFIG3";
constexpr const char* kOther = "AB_SONG_CONFIG4";

TEST_F(StartConfig, SharesOfTenThousandDevicesMatchTheWeights) {
    Configure({Running(kSongs, 40, {50, 25, 25}), Running(kOther, 10, {100}), Running("UNKNOWN", 50, {100})});
    std::map<std::pair<int, int>, int> devices;
    for (int i = 0; i < 10'000; ++i) {
        // Without this, every pass after the first would be the same device and would keep its
        // option.
        ThePreferences().DeleteAll();
        AbtestController tests;
        tests.RunAbSystem(true);
        ++devices[{tests.GetOptionAb(kSongs), tests.GetOptionAb(kOther)}];
    }
    // Of 10,000 devices 40% take part in the first test, and 50/25/25 splits them into 2000, 1000
    // and 1000. The second test gets 10%, all with option 0. The 50% of the unknown test show up
    // as -1 for both names.
    const std::map<std::pair<int, int>, int> expected{
        {{-1, -1}, 5000}, {{-1, 0}, 1000}, {{0, -1}, 2000}, {{1, -1}, 1000}, {{2, -1}, 1000}};
    // A device in both tests would add a pair such as {0, 0} and make the size larger than five.
    EXPECT_EQ(devices.size(), expected.size());
    // For independent draws the group of 5000 has a standard deviation of 50, so 200 allows four
    // of them.
    for (const auto& [options, count] : expected) EXPECT_NEAR(devices[options], count, 200);
}

TEST_F(StartConfig, ADeviceKeepsItsOptionWhileTheTestRuns) {
    const auto start = [&](AbTestModel test) {
        NextRun();
        Configure({std::move(test)});
        AbtestController::Instance().RunAbSystem(true);
        return AbtestController::Instance().GetOptionAb(kSongs);
    };
    EXPECT_EQ(start(Running(kSongs, 100, {0, 100})), 1);
    // The share has dropped to 1 and the weights now point to option 0, yet the device must stay
    // with the option 1 it got in the first run.
    EXPECT_EQ(start(Running(kSongs, 1, {100, 0})), 1);
    // The comparison with a name that was given no value must come out false, so that $not makes
    // it true and the whole $and holds.
    EXPECT_TRUE(JsonExpressionEvaluator::IsMatch(
        R"({"$and": [{"$ab.AB_SONG_CONFIG3": 1}, {"$not": {"$ge": {"nothing": 1}}}]})"));
    EXPECT_FALSE(JsonExpressionEvaluator::IsMatch(R"({"$ab.AB_SONG_CONFIG3": 0})"));
    EXPECT_EQ(start(Running(kOther, 100, {100})), -1);
}

TEST_F(StartConfig, ASheetComesFromTheGameTheWebOrTheCache) {
    // The game's own sheet has one row and the served one two, so the number of rows tells where
    // the table came from.
    std::filesystem::create_directories(folder + "/built/GameCachedData");
    std::ofstream(folder + "/built/GameCachedData/rewards.tsv") << Sheet({1});
    std::string served = Sheet({1, 2});
    std::size_t asked = 0;
    // The argument says how far the current version lies ahead of the built-in one; 0 leaves the
    // built-in sheet in use.
    const auto rowsAt = [&](int versionsLater) {
        NextRun();
        TheResources().AddRoot(folder + "/built");
        const auto& server = CannedServer::Install([&](const Exchange&) { return CannedServer::Reply{200, served}; });
        ConfigManager& config = ConfigManager::Instance();
        config.GameConfigs().ConfigLevelReward_Link = "https://api.noctavia.example/rewards";
        config.GameConfigs().FILE_LOCAL_CONFIG_LEVEL_REWARD = "rewards";
        const_cast<GameVersionModel&>(GameSettingInitial::CurrentVersions()).ConfigLevelReward_version =
            GameSettingInitial::BuiltInVersions().ConfigLevelReward_version + versionsLater;
        LazyConfigLoader::Instance().OnStep5_4_DownloadConfigLevelReward();
        LazyConfigLoader::Instance().StartLazyLoading();
        Frames(30);
        asked = server.asked.size();
        return config.config_level_reward ? config.config_level_reward->records.size() : 0;
    };
    EXPECT_EQ(rowsAt(0), 1u);
    EXPECT_EQ(asked, 0u);
    EXPECT_EQ(rowsAt(1), 2u);
    EXPECT_EQ(asked, 1u);
    // The version is the one already fetched, so the cached copy gives both rows without a
    // request.
    EXPECT_EQ(rowsAt(1), 2u);
    EXPECT_EQ(asked, 0u);
    // This is 2^32 + 1, which would wrap to a harmless-looking 1 in 32 bits. The sheet must be
    // refused instead.
    served = Sheet({4294967297});
    EXPECT_EQ(rowsAt(2), 0u) << "a number that does not fit";
    // The server still offers the bad sheet here, so two rows can only come from the copy cached
    // for this version.
    EXPECT_EQ(rowsAt(1), 2u) << "the good copy stays";
}

TEST_F(StartConfig, CustomValuesAreKeptAsText) {
    using enum spinoff::CustomAssetFieldType;
    const auto read = [](spinoff::CustomAssetFieldType type, const char* text) {
        return spinoff::CustomAssetElement{"key", type, "", text}.GetValue();
    };
    // A colour with three parts instead of four gives all zeros, while a bad vector below throws.
    EXPECT_EQ(std::get<engine::Color>(read(Color, "1,0.5,0")), engine::Color(0, 0, 0, 0));
    EXPECT_TRUE(std::get<bool>(read(Bool, "TRUE")));
    EXPECT_THROW(read(Vector2, "1,moon"), std::invalid_argument);
    for (const auto& [type, text] : {std::pair{Color, "1,0.5,0,1"},
                                     {Vector3Int, "1,-2,3"},
                                     {AnimationCurve, "0,1,0,2;1,0,0,0"},
                                     {Gradient, "0,1,0,0;1,0,0,1|0,1;1,0.5"}}) {
        spinoff::CustomAssetElement element;
        element.SetValue(type, read(type, text));
        EXPECT_EQ(element.serializedData, text);
    }
}

}  // namespace
