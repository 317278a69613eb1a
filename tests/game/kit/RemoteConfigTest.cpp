#include <fstream>

#include "../TestRun.h"
#include "engine/files/Settings.h"
#include "game/config/app/GameInfo.h"
#include "game/kit/Singleton.h"
#include "game/kit/flags/FeatureRemoteConfig.h"
#include "game/kit/flags/RemoteConfigManager.h"

using namespace game;

namespace {

struct RemoteConfig : TestRun {
    RemoteConfig() { engine::TheSettings().Set("remote_config.source", file); }
    void Write(const std::string& text) const { std::ofstream(file) << text; }
    void Fetch() {
        manager.OnFetchComplete({this, &RemoteConfig::Told});
        manager.FetchConfig();
        for (int i = 0; i < 10 && manager.IsFetching; ++i) Frames();
    }
    void Told(bool success) { told += success ? '+' : '-'; }

    const std::string file = folder + "/remote.json";
    engine::LogCapture log;
    RemoteConfigManager& manager = RemoteConfigManager::Instance();
    std::string told;
};

}  // namespace

TEST_F(RemoteConfig, AFailedFetchThenAGoodOne) {
    Write(R"({"feature_x": {"is_enabled": true}, "plain": "text"})");
    engine::TheSettings().Set("remote_config.failures", "1");
    EXPECT_FALSE(FeatureRemoteConfig::IsCompleted());
    Fetch();
    EXPECT_TRUE(manager.IsCompleted);
    EXPECT_FALSE(manager.HasCached());
    EXPECT_TRUE(FeatureRemoteConfig::IsCompleted());  // the defaults stand in
    Fetch();
    EXPECT_EQ(told, "-+");
    EXPECT_EQ(manager.Values->At("plain"), "text");
    EXPECT_TRUE(FeatureRemoteConfig::Instance().IsEnabled("feature_x"));
    Fetch();  // told at once, nothing is fetched again
    EXPECT_EQ(told, "-++");
    EXPECT_TRUE(log.Has("FetchConfig with _isFetching: False HasCached: True"));
}

TEST_F(RemoteConfig, ABuildMayInsistOnValues) {
    Singleton::GameInfo().ForceRemoteConfig = true;
    FeatureRemoteConfig::Instance();
    Write("not json");
    Fetch();
    EXPECT_FALSE(manager.IsCompleted);
    EXPECT_FALSE(FeatureRemoteConfig::IsCompleted());
    Write("{}");
    Fetch();
    EXPECT_TRUE(FeatureRemoteConfig::IsCompleted());
}

TEST_F(RemoteConfig, AServiceThatHangsIsGivenUp) {
    Write("{}");
    engine::TheSettings().Set("remote_config.delay", "40");
    manager.OnFetchComplete({this, &RemoteConfig::Told});
    FeatureRemoteConfig::Instance();
    manager.FetchConfig();
    Frames(99, 0.1);
    EXPECT_EQ(told, "");
    Frames(3, 0.1);
    EXPECT_EQ(told, "-");
    EXPECT_TRUE(FeatureRemoteConfig::IsCompleted()) << "the defaults stand in";
    Frames(400, 0.1);
    EXPECT_EQ(told, "-");
    EXPECT_FALSE(manager.HasCached());
}

TEST_F(RemoteConfig, WhatCameInTheBackgroundIsTaken) {
    Write("{}");
    engine::TheSettings().Set("remote_config.delay", "5");
    manager.OnFetchComplete({this, &RemoteConfig::Told});
    manager.FetchConfig();
    Frames(10, 0.1);
    seconds += 60;  // without a frame
    Frames(5, 0.1);
    EXPECT_EQ(told, "+");
}

TEST_F(RemoteConfig, AnOvertakenFetchSaysNothing) {
    Write("{}");
    engine::TheSettings().Set("remote_config.delay", "0.5");
    manager.OnFetchComplete({this, &RemoteConfig::Told});
    manager.FetchConfig();
    manager.IsFetching = false;
    manager.FetchConfig();
    Frames(20, 0.1);
    EXPECT_EQ(told, "+");
}
