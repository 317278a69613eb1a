#include "../player/PlayerRun.h"
#include "engine/files/Preferences.h"
#include "engine/host/Device.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/analytics/AnalyticsValues.h"
#include "game/analytics/Attribution.h"
#include "game/analytics/FeatureTrackers.h"
#include "game/analytics/MyFireBaseAnalytic.h"
#include "game/analytics/PerformanceTrackers.h"
#include "game/analytics/ScenePopupTracking.h"
#include "game/analytics/SongEventHooks.h"
#include "game/app/SceneManager.h"
#include "game/player/log/LogActionService.h"
#include "game/sdk/SQLiteService.h"
#include "game/sdk/database/SQLiteTableEvent.h"

using namespace game;
using engine::ThePreferences;
using Analytics = AnalyticsHelper;

namespace {

struct Events : PlayerRun {
    void StartServices() {
        Analytics::Initialize();
        Frames(4);
        ASSERT_TRUE(MyFireBaseAnalytic::Instance().init);
    }
    static int Stored(const std::string& name) {
        return SQLiteService()
            .ExecuteQuery("select count(*) from OtherEvents where name = ?", {name})
            .GetIntValueInRow(0, 0);
    }
    static std::string Of(const AnalyticsParameters& parameters, const char* key) {
        return TextOf(parameters.Or(key, "absent"));
    }
};

TEST_F(Events, ReachTheServiceTypedAndWithTheIdentity) {
    StartServices();
    ThePreferences().SetText("tov_device_id", "device");
    Analytics::LogAnalyticDic("song_preview",
                              {{"song_id", 42}, {"a score", 1234}, {"ratio", 0.1f}, {"ok", true}, {"tov_id", "old"}});
    Analytics::LogPairs("click", {{"kept", 1}, {"", 2}, {"empty", nullptr}});
    Frames(2);
    EXPECT_EQ(
        Noted(
            R"(song_preview {"song_id":"42","a_score":1234,"ratio":0.1,"ok":"True","tov_id":"","tov_device_id":"device"})"),
        1);
    EXPECT_EQ(Noted(R"(click {"kept":1,"tov_device_id":"device","tov_id":""})"), 1);
}

TEST_F(Events, AreAdmittedByTheirOwnNameAndStoredEvenBeforeTheServiceIsReady) {
    engine::TheDevice().storeServices = false;
    for (const char* name : {"FN After Splash Screen", "FN_After_Splash_Screen", "FN_loading_step12", "aha"})
        Analytics::LogAnalyticDic(name, {});
    for (int i = 0; i < 101; ++i) Analytics::AddFirebaseUserProperties("p" + std::to_string(i), "x");
    Frames(29, 1);
    EXPECT_FALSE(MyFireBaseAnalytic::Instance().init);
    Frames(3, 1);
    EXPECT_TRUE(MyFireBaseAnalytic::Instance().init);
    EXPECT_EQ(Stored("FN_After_Splash_Screen"), 1);
    EXPECT_EQ(Stored("FN_loading_step12"), 1);
    EXPECT_EQ(Stored("aha"), 0);
    EXPECT_EQ(Noted("FN_loading_step12 {"), 0);
    EXPECT_EQ(Noted("p99=x"), 1);
    EXPECT_EQ(Noted("p100=x"), 0);
    EXPECT_EQ(Noted(R"(Send_Queued_Events {"count":100})"), 1);
}

TEST_F(Events, AreCounted) {
    for (int i = 0; i < 12; ++i) {
        Analytics::LogAccumulatedCountOnce("once");
        Analytics::LogEventPer2Times("second");
        Analytics::LogEventWithNumber("revive", "revives", Analytics::LOG_CONTINUE_CLICK_LIST, {});
    }
    EXPECT_EQ(Noted("once accumulated_count=1"), 1);
    EXPECT_EQ(Noted("analytics once"), 1);
    EXPECT_EQ(Noted("analytics second"), 6);
    EXPECT_EQ(Noted("analytics revive_"), 2);
    EXPECT_EQ(Noted("revive_12"), 1);
}

TEST_F(Events, GoToAttributionOnlyOnceItRunsAndOnlyFromItsList) {
    const SongPtr song = Catalogue(1)[0];
    Analytics::LogAnalyticDic("song_start", {});
    engine::TheDevice().campaign = "winter";
    StartServices();
    for (int i = 0; i < 5; ++i) Analytics::LogSongStart(*song, "normal");
    EXPECT_EQ(Noted("campaign song_start"), 3) << "the second to the fourth";

    AppsFlyerCallback::onConversionDataSuccess(R"({"af_c_id": 7, "campaign": null})");
    EXPECT_EQ(ThePreferences().Text("REFERER_CAMPAIGN"), "winter");
    EXPECT_EQ(Noted("af_info=c=;id=7"), 1);
    EXPECT_EQ(Noted("analytics new_user_installation"), 1);
    AppsFlyerCallback::onConversionDataSuccess(" ");
    EXPECT_EQ(Noted("af_info response=fail"), 1);
}

TEST_F(Events, OfASongSayWhereItCameFrom) {
    const SongPtr song = Catalogue(1)[0];
    const auto parameters = [&](const std::string& place = "") {
        return Analytics::InitProductParams("song_ap", *song, "normal", place, true);
    };
    song->levelUnlock = -1;
    EXPECT_EQ(Of(parameters(), "song_unlock_type"), "ads");
    Player().SetUnlockMethod(song.get(), UNLOCK_METHOD::GIVE_AWAY_REWARD);
    EXPECT_EQ(Of(parameters(), "song_unlock_type"), "ss_progression");
    Global().isInRewardScreen = true;
    EXPECT_EQ(Of(parameters(), "song_unlock_type"), "is_reward");
    EXPECT_EQ(Of(parameters(), "location"), "is_reward_screen");
    Global().isInRewardScreen = false;
    SceneManager::Instance().SceneLocation = SceneLocationForAnalytics::sub_catalog;
    EXPECT_EQ(Of(parameters(), "location"), "sub_catalog");
    Player().song_buy["1"] = 1;
    EXPECT_EQ(Of(parameters(), "song_unlock_type"), "shard");

    EXPECT_EQ(Of(parameters("home.3"), "song_order"), "3");
    EXPECT_EQ(Of(parameters("home.0"), "song_order"), "absent");
    EXPECT_EQ(Of(parameters(), "accumulated_count"), "1");

    Global().CurrentSongPlayType = "tutorial";
    SceneManager::Instance().SceneLocation = SceneLocationForAnalytics::result;
    EXPECT_EQ(Of(parameters(), "song_play_type"), "recommended_result");
    EXPECT_EQ(Global().CurrentSongPlayType, "recommended_result");

    Analytics::SongPlayType().AddSongPlayTypeOverrideChecker(
        "late", [](const std::string& type) { return type + "!"; }, 0);
    Analytics::SongPlayType().AddSongPlayTypeOverrideChecker("early", [](const std::string&) { return "race"; }, 5);
    Analytics::SongEngagementParamBuilder().AddToGetterList("mode",
                                                            [] { return AnalyticsParameters{{"song_mode", "other"}}; });
    EXPECT_EQ(Of(parameters(), "song_play_type"), "race!");
    EXPECT_EQ(Of(parameters(), "song_mode"), "other");
}

TEST_F(Events, MarkMilestones) {
    const SongPtr song = Catalogue(1)[0];
    for (int i = 1; i <= 8; ++i) {
        Analytics::LogSongClick(*song, "normal");
        Analytics::Log_Me_Start(*song, "normal");
        EXPECT_EQ(Noted("analytics setup"), i >= 5);
        EXPECT_EQ(Noted("analytics aha"), i >= 4);
        EXPECT_EQ(Noted("analytics habit"), i >= 7);
    }
    Analytics::LogSongTapStart(*song, "normal");
    seconds += 10;
    Analytics::LogFeverEvent(seconds - 4);
    EXPECT_EQ(Noted("song_accumulated_count=1 time_start=6 time_end=10"), 1);
    EXPECT_FLOAT_EQ(Analytics::GetPct(1, 3), 33.33f);
}

TEST_F(Events, OfAKilledRunAreReportedOnceByTheNext) {
    ThePreferences().SetText("PREF_FORCE_CLOSE_SONG_RESULT",
                             R"({"song_id":"3","song_progress":12.5,"accumulated_count":1})");
    ThePreferences().SetInt("PREF_FORCE_TUTORIAL_STATE", 1);
    ScenePopupTracking::StoreCurrentScene("HOME");
    for (const char* list : {"see_all albums", "see_all album", "see_all near_three_stars"}) {
        ScenePopupTracking::StoreCurrentPopup(list);
        ScenePopupTracking::RemoveCurrentPopup("see_all");
        EXPECT_EQ(ScenePopupTracking::GetCurrentScenePopup(), "home") << list;
    }
    Analytics::StoreSceneForceClose();
    NextRun();
    for (int i = 0; i < 2; ++i) Analytics::LogSongForceClose(), Analytics::LogSceneForceClose();
    EXPECT_EQ(Noted("song_force_close accumulated_count=1 song_play_type=tutorial_setting"), 1);
    EXPECT_EQ(Noted("song_force_close song_id=3 song_progress=12.5"), 1);
    EXPECT_EQ(Noted("screen_force_close screen=home "), 1);
    EXPECT_EQ(Analytics::GetAccumulatedCount("song_force_close"), 3);
}

TEST_F(Events, SumUpEveryTenAds) {
    const auto impressions = [](int count, const char* format) {
        while (count-- > 0)
            SQLiteTableEvent::Insert("ad_impression",
                                     {{{"eventRevenue", "0.5"}, {"value", "0.25"}, {"ad_format", format}}});
        Analytics::Check10AdsCondition();
    };
    impressions(9, "interstitial");
    EXPECT_EQ(Noted("showed_10"), 0);
    impressions(1, "banner");
    EXPECT_EQ(Noted("ads_showed_10 value=7.5"), 1);
    impressions(1, "rewarded_video");
    impressions(0, "");
    EXPECT_EQ(Noted("fs_rw_showed_10 value=2.5"), 1);
}

TEST_F(Events, AreMadeUpForASkippedTutorial) {
    const SongList songs = Catalogue(12);
    EventForSkipTutorial::MakeUpEvents({songs[0], songs[1]});
    EXPECT_EQ(Noted(" accumulated_count="), 4 + 12 + 10 + 11);
    EXPECT_EQ(Analytics::GetAccumulatedCount("song_start"), 2);
    EXPECT_EQ(Analytics::GetAccumulatedCount("song_end"), 4);
}

TEST_F(Events, ReportAStoredFrameRateOnce) {
    constexpr const char* kStored = "58.5;60;31;120;Main Menu;2;3.5;80";
    EXPECT_EQ(FPSTrackerData::FromString(kStored).ToString(), kStored);
    EXPECT_EQ(FPSTrackerData::FromString("1;2;x;4;menu").ToString(), "1;2;0;0;;0");
    ThePreferences().SetText("PREF_FPS_TRACKER_DATA", kStored);
    FPSTracker::Instance().Init();
    EXPECT_EQ(Noted("fps_drop_count=2 fps_times_dropped=3.5;80 duration=120 game_context=Main Menu"), 1);
    EXPECT_FALSE(ThePreferences().Has("PREF_FPS_TRACKER_DATA"));
}

TEST_F(Events, OfDiamondsAreToldAtOnceAndAsSums) {
    LogActionModel& log = LogActionService::Instance().GetLogAction();
    log.LogReceiveRuby(3, RubyReceiveType::From_Video_Rewarded);
    log.LogReceiveRuby(2, RubyReceiveType::From_Video_Rewarded);
    EXPECT_EQ(Noted("ruby_receive_video_2="), 2);
    EXPECT_EQ(Noted("ruby_receive_video_2_2"), 1);
    log.LogDataForTovAnalytic();
    EXPECT_EQ(Noted("ruby_from_video_rewarded_new=5"), 1);
    EXPECT_EQ(log.ruby_receive, 0);
}

}  // namespace
