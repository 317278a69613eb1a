// The small services beside the profile.
#include "PlayerRun.h"
#include "engine/host/Device.h"
#include "game/assets/files/GenericSaveLoad.h"
#include "game/config/ConfigManager.h"
#include "game/config/app/GameConfigModel.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/kit/screens/Scenes.h"
#include "game/player/NavigationService.h"
#include "game/player/device/BuildSetting.h"
#include "game/player/device/GameUtils.h"
#include "game/player/device/HapticFeedbackController.h"
#include "game/player/device/OpenNotificationsSetting.h"
#include "game/player/device/SystemHelper.h"
#include "game/player/log/LogActionService.h"
#include "game/player/log/TrivialDataService.h"
#include "game/player/records/MidiData.h"

using namespace game;

namespace {

struct Helpers : PlayerRun {
    static LogActionService& Actions() { return LogActionService::Instance(); }
};

TEST_F(Helpers, ActionsAreToldOnceAtTheNextStart) {
    Global().Initial();
    Actions().logRubyReceive(1, RubyReceiveType::From_Quest);  // too early
    Actions().Init();
    Actions().logRubyReceive(5, RubyReceiveType::From_Quest);
    engine::TheWorld().SendPaused(true);
    for (const int told : {1, 0}) {
        NextRun();
        Actions().Init();
        EXPECT_EQ(Noted("ruby_from_quest_new=5"), told);
        EXPECT_EQ(Actions().GetLogAction().ruby_receive, 0);
    }
}

TEST_F(Helpers, TilesFeelAsServedIfThePlayerWantsIt) {
    HapticTypeConfig& served = ConfigManager::Instance().GameConfigsFrb().defaultConfig.hapticTileType;
    const auto feel = [] {
        HapticFeedbackController::Instance().TileHaptic();
        return Noted("HeavyImpact");
    };
    EXPECT_EQ(Global().UserHapticSetting(), HapticTypeConfig::LightImpact);
    Global().SetUserHapticSetting(HapticTypeConfig::LightImpact);
    served = HapticTypeConfig::HeavyImpact;
    EXPECT_EQ(feel(), 1);
    Global().SetUserHapticSetting(HapticTypeConfig::None);
    EXPECT_EQ(feel(), 1);
    Global().SetUserHapticSetting(HapticTypeConfig::HeavyImpact);
    served = HapticTypeConfig::None;
    EXPECT_EQ(feel(), 1);
    HapticFeedbackController::Instance().PlayHaptic();
    EXPECT_EQ(Noted("MediumImpact"), 0);
}

TEST_F(Helpers, ASongsFileComesFromTheGameBeforeTheWeb) {
    const std::string address = "https://songs.example/\"ode-to-joy.mid\"", unknown = "https://songs.example/none.mid";
    std::string url = address;
    EXPECT_FALSE(GlobalService::CheckCachedData("3_1_ode.mid", 3, url));  // only an older copy was delivered
    EXPECT_EQ(url, address);
    EXPECT_TRUE(GlobalService::CheckCachedData("1_ode.mid", 0, url));
    EXPECT_EQ(url, "file://" + engine::TheDataFolder().PathOf("1_ode.mid"));
    url = unknown;
    EXPECT_FALSE(GlobalService::CheckCachedData("2_none.mid", 0, url));
    EXPECT_TRUE(GlobalService::CheckCachedData("1_ode.mid", 0, url));  // it is there now, whatever the address
}

TEST_F(Helpers, ADamagedActionLogIsReplacedAtOnce) {
    engine::TheDataFolder().Write("ActionService", "{\"video_ads\": 3,");
    EXPECT_EQ(Actions().GetLogAction().video_ads, 0);
    EXPECT_TRUE(GenericSaveLoad::LoadSavedObject<LogActionModel>("ActionService"));
}

TEST_F(Helpers, TrivialCountersArePlainText) {
    TrivialDataService& trivial = TrivialDataService::Instance();
    for (int i = 0; i < 2; ++i) {
        ++trivial.Data().EventSampling["tap"];
        trivial.Save();
    }
    EXPECT_EQ(engine::TheDataFolder().Read("trivial"), R"({"_eventSampling":{"tap":2}})");
    NextRun();
    EXPECT_EQ(TrivialDataService::Instance().Data().EventSampling.At("tap"), 2);
}

TEST_F(Helpers, EveryHomeScreenIsToldTheWayUntilOneHasGoneIt) {
    const auto& told = Hear(MessageBusType::OnMergeSceneNavigate);
    const auto load = [&](Scenes scene) {
        MessageBus::Announce({MessageBusType::OnSceneLoaded, scene});
        Frames(3);
        return told.size();
    };
    int arrived = 0;
    NavigateData way;
    way.onSuccess = [&] { ++arrived; };
    NavigationService::Instance().SetUpNavigateData(way);
    EXPECT_EQ(load(Scenes::ResultUI), 0u);
    EXPECT_EQ(load(Scenes::MergeSceneUI_3), 1u);
    ASSERT_EQ(load(Scenes::MergeSceneUI_3), 2u);
    told.back().data.Find<NavigateData>()->onSuccess();
    EXPECT_EQ(load(Scenes::MergeSceneUI_3), 2u);
    EXPECT_EQ(arrived, 1);
}

TEST_F(Helpers, ANewDeviceIdLastsForTheRun) {
    engine::TheDevice().id = "AB-12-C";
    EXPECT_EQ(SystemHelper::deviceUniqueID(), "anr_ab12c");
    SystemHelper::SetNewDeviceId("other");
    EXPECT_EQ(SystemHelper::deviceUniqueID(), "other");
    NextRun();
    EXPECT_TRUE(SystemHelper::deviceUniqueID().starts_with("anr_"));
}

TEST_F(Helpers, NotificationSettingsAreAskedForAsThePhoneKnowsThem) {
    const std::pair<int, const char*> phones[] = {
        {20, "APPLICATION_DETAILS_SETTINGS android.intent.category.DEFAULT package:"},
        {21, "APP_NOTIFICATION_SETTINGS app_package="},
        {25, " app_uid="},
        {26, "APP_NOTIFICATION_SETTINGS android.provider.extra.APP_PACKAGE="}};
    for (const auto& [level, intent] : phones) {
        engine::TheDevice().apiLevel = level;
        OpenNotificationsSetting::GoToNotificationsSetting();
        EXPECT_NE(engine::TheJournal().Lines().back().find(intent), std::string::npos) << level;
    }
}

TEST_F(Helpers, RecordsKeepWhatTheirTextDoesNotName) {
    const auto build = FileUtilities::JsonDeserialize<BuildSetting>(R"({"configUrl": "u", "isDevMode": true})");
    EXPECT_EQ(std::tuple(build->configUrl, build->isDevMode, build->week), std::tuple("u", true, "Mar1"));
    const auto midi = FileUtilities::JsonDeserialize<MidiData>(R"({"notesData": {"2": [{"nodeID": 60}]}})");
    EXPECT_EQ(midi->notesData.At(2).at(0).nodeID, 60);
    const auto config = FileUtilities::JsonDeserialize<GameConfigModel>(R"({"valueContinue": [0.5]})");
    EXPECT_EQ(config->valueContinue, std::vector{0.5f});
    EXPECT_EQ(config->supportedLanguages.size(), 16u);
    EXPECT_EQ(config->songDataConfigs.GetDataWithCoutryCode("jp")->url, GameConfigModel::DEFAULT_SONG_URL());
}

TEST(Masking, HidesTheFront) {
    const std::pair<const char*, const char*> texts[] = {{"", "***"},
                                                         {"abc", "***"},
                                                         {"abcd", "***d"},
                                                         {"äöüßefghij", "***ßefghij"},
                                                         {"abcdefghijklmnopqrst", "******ghijklmnopqrst"}};
    for (const auto& [text, hidden] : texts) EXPECT_EQ(GameUtils::ToStringHide(text), hidden);
}

}  // namespace
