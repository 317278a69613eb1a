/*
 * Follows the remote configuration from the answer of the server to the values the game reads. The
 * answer is a file in the folder of the run; FireBaseConfigManager fetches it, lays it over the
 * built-in values and sends a message, after which ConfigManager hands out the new configuration.
 * The same answer also carries the feature switches. Tests write the answer first, then fetch, and
 * use NextRun() to see what was kept. Several of them compare with the built-in maxContinuePerGame
 * of 6.
 */
#include "game/config/remote/GameConfigFirebase.h"

#include <fstream>

#include "../TestRun.h"
#include "engine/files/Preferences.h"
#include "engine/files/Settings.h"
#include "engine/host/Journal.h"
#include "game/config/ConfigManager.h"
#include "game/config/abtest/ABConfigData.h"
#include "game/config/app/GameInfo.h"
#include "game/config/features/IFeatureConfig.h"
#include "game/config/features/PlayFeatures.h"
#include "game/config/remote/FireBaseConfigManager.h"
#include "game/config/remote/ServiceSettings.h"
#include "game/kit/Singleton.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/flags/Feature.h"
#include "game/kit/flags/RemoteConfigManager.h"

using namespace game;

namespace {

struct GameConfig : TestRun {
    GameConfig() { Answers(R"({})"); }
    // The stream is a temporary, so the file is closed and complete by the end of the statement. A
    // second call replaces the first answer.
    void Answers(const std::string& json) {
        std::ofstream(folder + "/remote.json") << json;
        engine::TheSettings().Set("remote_config.source", folder + "/remote.json");
    }
    // A fetch puts another configuration in place of the old one, so this has to be called again
    // after each.
    static GameConfigFirebase& Now() { return ConfigManager::Instance().GameConfigsFrb(); }
    // Subscribes before the fetch is started, so that its message cannot be missed.
    void Fetch() {
        MessageBus::Instance().Initialize();
        MessageBus::Instance().Subscribe(MessageBusType::RemoteConfigFetched, {this, &GameConfig::OnFetched});
        FireBaseConfigManager::Instance().InitializeFirebase();
        Wait();
    }
    // Waits for one more message than there were at the call, which makes it fit for a second
    // fetch too. It relies on the message coming in a later frame than the one that started the
    // fetch.
    void Wait() {
        const int before = fetched;
        EXPECT_TRUE(Until([&] { return fetched > before; }));
    }
    void OnFetched(const Message&) { ++fetched; }
    int fetched = 0;
    engine::LogCapture log;
};

}  // namespace

TEST_F(GameConfig, RemoteValuesGoOverTheBuiltInText) {
    EXPECT_TRUE(Now().TutorialFlow->freeRevive);
    // Values may come as their own type or as text: "9" becomes a number, "False" a bool, and a
    // text with JSON fills a record. An unknown key and a null do not keep the rest from being
    // applied.
    Answers(R"({
        "maxContinuePerGame": "9", "onlineChallenge": "False", "genre_kwd": "say \"hi\" \\o/",
        "TutorialFlow": "{\"resultScreen\": 0}", "valueContinue": [0.5], "DailyAdOfferReward": "[1, oops]",
        "revive_ui": {"color": "GREEN"}, "unknown": "x", "maxMultiplier": null,
        "rewardTemplate": "{\"gift\": [1]}", "missionTemplate1": "{oops}" })");
    // Shares ownership of the configuration, which keeps it readable after the fetch has replaced
    // it.
    const auto before = ConfigManager::Instance().configsFrb;
    Fetch();
    EXPECT_EQ(fetched, 1);
    EXPECT_EQ(before->maxContinuePerGame, 6);  // who holds the old one reads on
    const GameConfigFirebase& now = Now();
    EXPECT_EQ(now.maxContinuePerGame, 9);
    EXPECT_FALSE(now.onlineChallenge);
    EXPECT_EQ(now.genre_kwd, R"(say "hi" \o/)");
    EXPECT_EQ(now.TutorialFlow->resultScreen, 0);
    // Only resultScreen was served, so the other fields of the record keep their built-in values.
    EXPECT_TRUE(now.TutorialFlow->freeRevive);
    EXPECT_EQ(now.valueContinue, std::vector<float>{0.5f});
    EXPECT_EQ(now.DailyAdOfferReward.size(), 3u);  // not JSON: the built-in value stays
    EXPECT_TRUE(now.abReviveUI().IsGreenColor);
    EXPECT_TRUE(log.Has("value of DailyAdOfferReward is not a valid json"));
    EXPECT_EQ(now.rewardTemplate, R"({"gift": [1]})");  // a text that holds JSON stays one
    EXPECT_EQ(now.missionTemplate1, before->missionTemplate1);
}

TEST_F(GameConfig, AStartWithoutAnAnswerGoesOnWithAllThatWasServed) {
    const Feature<SplashScreenConfig> splash("feature_splash_screen", false, true);
    const Feature<EmptyFeatureConfig> nothing("feature_nothing", false, true);
    // Looks at a plain value and at a feature switch, since both have to be there again after a
    // new start.
    const auto isServed = [&] { return Now().maxContinuePerGame == 9 && !splash.IsEnabled(); };
    Answers(R"({"maxContinuePerGame": 9, "feature_nothing": "null",
                "feature_splash_screen": {"is_enabled": false, "config": {"enable_effect": true}}})");
    Fetch();
    // Lets some frames pass before the run ends, so that what was served can be written down.
    Frames();
    NextRun();  // without having come as far as home
    EXPECT_TRUE(isServed());
    EXPECT_TRUE(splash.Config().EnableEffect);
    EXPECT_FALSE(nothing.IsEnabled());

    // Developers keep what they have edited, and all the rest with it; also after they have wiped the preferences.
    Now().maxMultiplier = 3;
    // With the preferences wiped, GM_SaveCurrentConfig() has to write everything again, not just
    // the edited value: the 9 and the switched-off splash screen are expected in the next run as
    // well.
    engine::ThePreferences().DeleteAll();
    FireBaseConfigManager::Instance().GM_SaveCurrentConfig();
    engine::ThePreferences().Save();
    Frames();
    NextRun();
    EXPECT_TRUE(isServed());
    EXPECT_EQ(Now().maxMultiplier, 3);

    // This answer no longer names the splash screen. What is kept must be replaced by it, not
    // merged, or the feature would stay off.
    Answers(R"({"maxContinuePerGame": 9})");
    Fetch();
    Frames();
    NextRun();
    EXPECT_EQ(Now().maxContinuePerGame, 9);
    EXPECT_TRUE(splash.IsEnabled());  // is served no longer

    NextRun();
    // What was kept belongs to one build. The number is raised before the first Now() of this run,
    // and the built-in 6 comes back.
    Singleton::GameInfo().BuildNumber += 1;
    EXPECT_EQ(Now().maxContinuePerGame, 6);
}

TEST_F(GameConfig, BadValuesLeaveTheOldConfiguration) {
    engine::TheJournal().Keep();
    // "many" is no number, so the configuration keeps its old values as a whole. The fetch itself
    // still counts as complete, and the feature switch in the same answer takes effect, as the
    // next run shows.
    Answers(R"({"maxContinuePerGame": "many", "feature_splash_screen": {"is_enabled": false}})");
    Fetch();
    EXPECT_EQ(Now().maxContinuePerGame, 6);
    EXPECT_TRUE(FireBaseConfigManager::Instance().fetchCompleteOK);
    EXPECT_TRUE(log.Has("Fetch file config is error"));
    EXPECT_TRUE(engine::TheJournal().Has("LogException Message=FirebaseConfigManager"));

    Frames();
    NextRun();
    EXPECT_EQ(Now().maxContinuePerGame, 6);
    EXPECT_FALSE((Feature<SplashScreenConfig>("feature_splash_screen", false, true).IsEnabled()));

    // A kept text that cannot be read must not stop the start: the game comes up with its built-in
    // values, and the splash screen that was served as off is on again.
    engine::ThePreferences().SetText("CONFIG_FIREBASE_LOCAL", "{ broken");
    engine::ThePreferences().SetText("LAST_GAME_VERSION", "21");
    engine::ThePreferences().Save();
    NextRun();
    EXPECT_TRUE(Now().TutorialFlow);
    EXPECT_TRUE((Feature<SplashScreenConfig>("feature_splash_screen", false, true).IsEnabled()));
}

TEST_F(GameConfig, WhatTheGameBringsCanBeServed) {
    // The path is relative, so the tests have to be started from the folder that holds resources.
    // Serving the game its own values shows that each of them passes the reading of an answer.
    std::ifstream own("resources/config/firebaseconfig.json");
    Answers({std::istreambuf_iterator(own), {}});
    Fetch();
    EXPECT_TRUE(log.Has("Fetch file config is success"));
}

TEST_F(GameConfig, ARetryIsAppliedToo) {
    // The first fetch fails but still sends its message, or Fetch() would not get past its wait.
    // The subscription stays, so the retry needs no more than Wait().
    engine::TheSettings().Set("remote_config.failures", "1");
    Answers(R"({"maxContinuePerGame": 7})");
    Fetch();
    EXPECT_EQ(Now().maxContinuePerGame, 6);
    RemoteConfigManager::Instance().FetchConfig();
    Wait();
    EXPECT_EQ(Now().maxContinuePerGame, 7);
}

TEST_F(GameConfig, MembersGiveAnswers) {
    GameConfigFirebase config;
    config.logV2Config = " ui , dev";
    // The list is split at commas and trimmed, and two entries of the game's own are added at the
    // end.
    EXPECT_EQ(config.GetLogV2Config(), (std::vector<std::string>{"ui", "dev", "event_analytics", "log_config"}));
    EXPECT_EQ(config.GetLongNoteHapticSetting(), (std::array{0.4f, 0.0f, 0.1f}));
    config.longNoteHaptic = R"({"intensity": 1, "sharpness": 0.5, "interval": 0.2})";
    EXPECT_EQ(config.GetLongNoteHapticSetting(), (std::array{1.0f, 0.5f, 0.2f}));
    config.revive_package = nullptr;
    EXPECT_EQ(config.FreeReviveCount(), 2);

    const auto version = [](int number, const char* test) {
        AbTestModel model;
        model.abName = test;
        return AbtestVersionModel{number, {model}};
    };
    // An entry of listAllAbtest takes the place of the one with the same number in the other list:
    // C replaces B for version 2, and A stays. With the other list empty, nothing comes out. That
    // is asked of a copy, so that the call leaves config itself untouched.
    config.listAllAbtest = {version(2, "C")};
    EXPECT_TRUE(GameConfigFirebase(config).GetListAllAbtest().empty());
    config.listAllAbtest_2019Jan2 = {version(1, "A"), version(2, "B")};
    ASSERT_EQ(config.GetListAllAbtest().size(), 2u);
    EXPECT_EQ(config.GetListAllAbtest()[1].abName, "C");
}

TEST_F(GameConfig, CriteriaAndVersions) {
    // The number after song_start is how many songs have to be started, read from
    // song_start_total: 0 is met at once, 3 only after the preference is set. Without such a
    // condition "enable" alone is not enough, and false as the second argument keeps it off even
    // when the condition is met.
    EXPECT_TRUE(NewGameplayCriteria("enable,song_start:0", true).IsEnable());
    EXPECT_FALSE(NewGameplayCriteria("enable,song_start:3", true).IsEnable());
    engine::ThePreferences().SetInt("song_start_total", 3);
    EXPECT_TRUE(NewGameplayCriteria("enable,song_start:3", true).IsEnable());
    EXPECT_FALSE(NewGameplayCriteria("enable,song_start:3", false).IsEnable());
    EXPECT_FALSE(NewGameplayCriteria("enable", true).IsEnable());
    EXPECT_TRUE(NewGameplayCriteria("1,me_start", true).IsEnable());
    EXPECT_TRUE(Now().MusicalizationConfig().MoodChange().IsEnable());

    // The entry with the highest number not above the version decides, whatever the order of the
    // list. 1.0.3 counts as 103 and gets the value of 100; 1.0.6 counts as 106 and gets that of
    // 105. 0.9 lies below both and gets true.
    for (const auto& [version, value] : {std::pair("1.0.3", true), {"1.0.6", false}, {"0.9", true}}) {
        BoolConfigByVersion byVersion;
        byVersion.configs = {{105, false}, {100, true}};
        EXPECT_EQ(byVersion.GetValueGreaterEqualTo(version), value) << version;
    }
}

TEST_F(GameConfig, SectionsWithoutReadersKeepTheirRecords) {
    Answers(R"({
        "configDataABTest": { "vocalSong": { "id": "vocals", "op3_max_loop": 7 }, "ratingFlow": { "id": "rating" } },
        "signInWithAppleConfig": { "enableSignIn": "false", "serverConfig": { "serverList": [{ "key": "k" }] } } })");
    EXPECT_EQ(Now().serverParseConfig->timeout, 10);
    Fetch();
    const ABConfigData& tests = *Now().configDataABTest;
    EXPECT_EQ(tests.vocalSong->op3_max_loop, 7);
    EXPECT_EQ(tests.vocalSong->op5_loop_speed, 2);
    // Records are found by the id they carry, and the answer is the record itself, not a copy. An
    // id that none of them has gives null.
    EXPECT_EQ(tests.GetABData("rating"), tests.ratingFlow.get());
    EXPECT_EQ(tests.GetABData("revive"), nullptr);
    EXPECT_FALSE(Now().signInWithAppleConfig->enableSignIn);
    EXPECT_EQ(Now().signInWithAppleConfig->serverConfig.serverList.at(0).key, "k");
    EXPECT_EQ(Now().defaultConfig.idfaConfig->rewardSongToShowPopup, -1);
    // Sorted by the number before the colon, largest first, and compared as numbers: as text, 5
    // would come before 12. An entry without a number goes last.
    EXPECT_EQ((AbTestRedTileData{"", {"5:a", "12:b", "x"}}.Config()), (std::vector<std::string>{"12:b", "5:a", "x"}));
}
