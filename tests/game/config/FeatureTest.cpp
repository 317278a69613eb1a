/*
 * Checks how served values decide whether a feature is on and which settings it has. A Feature
 * holds its key and its default and looks up FeatureRemoteConfig when asked, so the tests can
 * change the values under features that exist already. Values come in as a fetch or as what an
 * earlier run was served, and anything missing or unreadable falls back on built-in settings. The
 * last tests check plain records that need no fetch.
 */
#include "game/kit/flags/Feature.h"

#include "../TestRun.h"
#include "game/config/features/EffectFeatures.h"
#include "game/config/features/EventFeatures.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/features/RewardFeatures.h"
#include "game/config/features/ScreenFeatures.h"
#include "game/config/features/SongFeatures.h"
#include "game/config/features/ThemeFeatures.h"
#include "game/kit/Singleton.h"
#include "game/kit/flags/FeatureRemoteConfig.h"

using namespace game;

namespace {

// The log is captured from the time the base class is set up, so tests can demand that reading
// values leaves no line, or a certain number of them.
struct Features : TestRun {
    // Plays the part of a finished fetch. The values replace the whole earlier set: a key that is
    // not among them counts as not served.
    void Fetched(engine::OrderedMap<std::string, std::string> values) {
        FeatureRemoteConfig::Instance().TakeOver(std::move(values));
    }
    engine::LogCapture log;
};

}  // namespace

TEST_F(Features, RemoteValuesDecide) {
    // Both are on by default and share a key, but the second prefers its default and so is not
    // moved by what is served.
    const Feature<CallOutTextConfig> callOut("call_out", false, true), stubborn("call_out", kPreferDefault, true);
    EXPECT_TRUE(callOut.IsEnabled());
    EXPECT_FALSE(FeatureRemoteConfig::IsCompleted());

    // Names in the settings match whatever their case, "false" as a text counts as a bool, and the
    // settings themselves may come as a text that holds JSON.
    Fetched({{"call_out",
              R"({"is_enabled": false, "config": {"thresholddatas": [{"threshold": 7}], "SfxEnabled": "false"}})"},
             {"no_switch", R"({"config": "{\"ThresholdDatas\": []}"})"},
             {"no_config", R"({"is_enabled": true})"}});
    EXPECT_TRUE(FeatureRemoteConfig::IsCompleted());
    EXPECT_FALSE(callOut.IsEnabled());
    EXPECT_EQ(callOut.Config().ThresholdDatas, (std::vector<ThresholdData>{{7}}));  // replaced, not extended
    EXPECT_FALSE(callOut.Config().SfxEnabled);
    EXPECT_TRUE(stubborn.IsEnabled());
    EXPECT_EQ(stubborn.Config().ThresholdDatas.size(), 8u);

    // Both have something missing. Without is_enabled the feature is off, even though its default
    // is on; without config it keeps the eight built-in thresholds, while asking the remote
    // configuration directly for them throws.
    const Feature<ComboVFXConfig> noSwitch("no_switch", false, true), noConfig("no_config");
    EXPECT_FALSE(noSwitch.IsEnabled());
    EXPECT_TRUE(noSwitch.Config().ThresholdDatas.empty());
    EXPECT_TRUE(noConfig.IsEnabled());
    EXPECT_EQ(noConfig.Config().ThresholdDatas.size(), 8u);
    EXPECT_THROW(FeatureRemoteConfig::Instance().GetConfig<ComboVFXConfig>("no_config"), std::out_of_range);
    EXPECT_TRUE(log.lines.empty());
}

TEST_F(Features, WhatWasServedLastCountsUntilTheFetch) {
    const Feature<CallOutTextConfig> callOut("call_out", false, true);
    FeatureRemoteConfig& remote = FeatureRemoteConfig::Instance();
    // Restored values count at once, but do not make the fetch complete.
    remote.Restore({{"call_out", R"({"is_enabled": false, "config": {"ThresholdDatas": [{"threshold": 7}]}})"}});
    EXPECT_FALSE(FeatureRemoteConfig::IsCompleted());
    EXPECT_FALSE(callOut.IsEnabled());
    // This reference is read again at the end, after the settings have changed twice, and still
    // has to show the 7. Settings once handed out must therefore neither be overwritten nor freed
    // while the run lasts.
    const CallOutTextConfig& held = callOut.Config();

    Fetched({{"call_out", R"({"is_enabled": true, "config": {"ThresholdDatas": []}})"}});
    EXPECT_TRUE(callOut.IsEnabled());
    EXPECT_TRUE(callOut.Config().ThresholdDatas.empty());
    Fetched({});                                                 // served no longer
    remote.Restore({{"call_out", R"({"is_enabled": false})"}});  // too late
    // The empty fetch brought back the default. Had the late Restore() been taken, the feature
    // would be off.
    EXPECT_TRUE(callOut.IsEnabled());
    EXPECT_EQ(callOut.Config().ThresholdDatas.size(), 8u);
    EXPECT_EQ(held.ThresholdDatas, (std::vector<ThresholdData>{{7}}));
}

TEST_F(Features, BadValuesLeaveTheDefaultsAndAreLoggedOnce) {
    // Text that is no JSON, or no object, leaves the feature at its default. An is_enabled of 1 is
    // no bool and turns it off, while a Scale that is no number keeps 0.6. The loop asks three
    // times, yet each key may be logged just once, which makes three lines.
    Fetched({{"broken", "{"}, {"list", "[1]"}, {"wrong", R"({"is_enabled": 1, "config": {"Scale": "wide"}})"}});
    for (int i = 0; i < 3; ++i) {
        EXPECT_TRUE((Feature<TapAccuracyVFX>("broken", false, true).IsEnabled()));
        EXPECT_TRUE((Feature<TapAccuracyVFX>("list", false, true).IsEnabled()));
        EXPECT_FALSE((Feature<TapAccuracyVFX>("wrong", false, true).IsEnabled()));
        EXPECT_FLOAT_EQ((Feature<TapAccuracyVFX>("wrong").Config().Scale), 0.6f);
    }
    EXPECT_EQ(log.lines.size(), 3u);
}

TEST_F(Features, RecordsAreReadByTheirRules) {
    Fetched({{"feature_song_difficulty",
              R"({"config": {"songTagConfigDataDict": {"easy": {"title": "Gentle", "gradientColors": ["#000000"]}}}})"},
             {"feature_milestone_reward", R"({"config": {"progress_type": "Time"}})"},
             {"feature_artist_collection", R"({"config": {"number_of_fragment_by_difficulty": {"hard": 9}}})"},
             {"feature_strong_note", R"({"is_enabled": true})"}});
    // A copy, because the Feature it is taken from is gone after this statement. The served "easy"
    // goes into the six built-in tags and leaves the others, but its list of colors is replaced as
    // a whole.
    const auto tags = Feature<SongDifficultyConfig>("feature_song_difficulty").Config().songTagConfigDataDict;
    EXPECT_EQ(tags.size(), 6u);
    EXPECT_EQ(tags.at("easy").title, "Gentle");
    EXPECT_EQ(tags.at("easy").gradientColors.size(), 1u);
    const FeatureConfig& all = Singleton::FeatureConfig();
    EXPECT_EQ(all.MilestoneRewardConfig.Config().ProgressType, MilestoneRewardProgressType::Time);
    EXPECT_EQ(all.ArtistCollection.Config().NumberOfFragmentByDifficulty->Hard, 9);
    // Hard was served and Easy was not: a record inside the settings is filled field by field over
    // its defaults.
    EXPECT_EQ(all.ArtistCollection.Config().NumberOfFragmentByDifficulty->Easy, 5);
}

TEST_F(Features, PlayersGetTheGameAtItsBest) {
    const FeatureConfig& all = Singleton::FeatureConfig();
    EXPECT_TRUE(all.SlideTile.IsEnabled());
    Fetched({{"feature_trace_note", R"({"is_enabled": false})"}});
    EXPECT_FALSE(all.TraceNote.IsEnabled());
    EXPECT_TRUE(all.FeverMode.Config().IsEnableOverlay);
    EXPECT_EQ(all.CurrencyConfig.Config().CoinConfig.SongCoinCost, 200);
    EXPECT_EQ(all.CallOutTextConfig.Config().ThresholdDatas.size(), 8u);  // what is not written keeps its default
    EXPECT_EQ(all.ProgressiveVFX.Config().MoodLevelSettings.at(1).middleLayerVFX,
              ProgressiveMoodLevelSettings::MiddleLayerVFX::Bokeh);
    EXPECT_FALSE(all.SeasonalUIConfig.IsEnabled());
    EXPECT_TRUE(log.lines.empty());
}

// A feature that prefers its own settings has to be left to the configuration in FeatureConfig.json.
TEST_F(Features, PlayersGetWhatIsServed) {
    // Each feature is served the opposite of its present state, so one that ignores the value
    // cannot pass by chance. The state has to be read before Fetched(), which changes it.
    for (const auto& [name, feature] : Singleton::FeatureConfig().All()) {
        const bool wasOn = feature->IsEnabled();
        Fetched({{feature->Key(), wasOn ? R"({"is_enabled": false})" : R"({"is_enabled": true})"}});
        EXPECT_NE(feature->IsEnabled(), wasOn) << name;
    }
}

TEST(FeatureRecords, Themes) {
    // Names are compared without outer spaces and without regard to case. A blank entry in the
    // list does not exclude a blank theme.
    const ExcludedThemesConfig excluded{{"", " Neon "}};
    EXPECT_TRUE(excluded.IsThemeExcluded(" neon"));
    EXPECT_FALSE(excluded.IsThemeExcluded(" "));
    EXPECT_EQ(excluded.FilterExcludedThemes({"A", "NEON", "B"}), (std::vector<std::string>{"A", "B"}));
    const ForcedThemeConfig forced{{{"7", " aurora "}, {"8", "  "}}};
    // A forced theme comes back trimmed and in capitals; an entry of spaces counts as none, and
    // the caller's default is returned as it was given.
    EXPECT_EQ(forced.TryGetForcedTheme("7", "DEFAULT"), "AURORA");
    EXPECT_EQ(forced.TryGetForcedTheme("8", "default"), "default");
    LeaderboardConfig leaderboard;
    leaderboard.EnableTab = {"Friends"};
    EXPECT_TRUE(leaderboard.IsTabActive("friends"));
}

TEST(FeatureRecords, VideosStayInTheirFolder) {
    // The name is made of the id and the extension in the address. Without an extension it ends
    // after the id, and the dot in "a.b" is not mistaken for one.
    EXPECT_EQ((VideoSongPromoteData{"https://a.b/c/clip.mp4", "12", "1"}.GetLocalVideoFileName()),
              "VideoSongPromotionConfig/12.mp4");
    EXPECT_EQ((VideoSongPromoteData{"https://a.b/c/clip", "12", "1"}.GetLocalVideoFileName()),
              "VideoSongPromotionConfig/12");
    // The id becomes part of a path, so one that leads out of the folder throws.
    EXPECT_THROW((VideoSongPromoteData{"clip.mp4", "../12", "1"}.GetLocalVideoFileName()), std::invalid_argument);
}
