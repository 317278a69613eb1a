// The lanterns of the day: what lights them, when a day ends, and what a claim pays.
#include "../player/PlayerRun.h"
#include "engine/files/Preferences.h"
#include "game/liveops/milestones/MilestoneRewardModel.h"
#include "game/songs/unlock/SongUnlockRule.h"

using namespace game;
using engine::DateTime;

namespace {

struct Lanterns : PlayerRun {
    Lanterns() {
        model.InitializeMilestones(ladder);
        model.Reset();
    }
    void Turn(int day, int hour, int minute = 0, int second = 0) {
        now = DateTime::Of(2026, 12, day, hour, minute, second, engine::DateKind::Utc);
    }
    MilestoneLadder ladder{{0, 3, {}}, {1, 5, {}}, {2, 20, {}}};
    MilestoneRewardModel model;
};

}  // namespace

TEST_F(Lanterns, ADayBeginsAtNoonUtc) {
    Turn(18, 11, 59, 59);
    EXPECT_EQ(MilestoneRewardModel::GetCurrentResetBoundary(), DateTime::Of(2026, 12, 17, 12));
    model.Reset();
    EXPECT_FALSE(model.NeedsDailyReset());
    EXPECT_EQ(model.GetSessionId(), 0);
    Turn(18, 12);
    EXPECT_TRUE(model.NeedsDailyReset());
    EXPECT_EQ(MilestoneRewardModel::GetNextResetTimeUtc(), DateTime::Of(2026, 12, 19, 12));
    EXPECT_EQ(model.GetSessionId(), 1);
    EXPECT_EQ(model.GetSessionId(), 1);
}

TEST_F(Lanterns, AWebServersTimeGoesBeforeThePhones) {
    MilestoneRewardModel::SetNetworkTime(DateTime::Of(2027, 1, 1, 11, 0, 0, engine::DateKind::Utc));
    now = now + Hours(2);
    EXPECT_EQ(MilestoneRewardModel::CurrentNetworkTime(), DateTime::Of(2027, 1, 1, 13));
}

TEST_F(Lanterns, OutliveAServerThatWasAYearAhead) {
    Turn(18, 13);
    MilestoneRewardModel::SetNetworkTime(now + Hours(365 * 24));
    model.Reset();
    MilestoneRewardModel::SetNetworkTime(now);
    EXPECT_FALSE(model.NeedsDailyReset());
    Turn(19, 13);
    EXPECT_TRUE(model.NeedsDailyReset());
}

// s: a song begins. d: a day passes. + and -: the phone's calendar is turned by one. k: the game is killed, and starts
// without a network. ?: a server says what time it is.
TEST_F(Lanterns, EachSongCountsForOneDay) {
    const struct {
        std::string_view events;
        int songs;
    } cases[] = {
        {"ss?", 2},     {"ssd?", 0},    {"sds?", 1},          // the new day knows its first song
        {"sdsks?", 2},  {"sds?s?", 2},  {"sds?ds?", 1},       // also after a kill; and so does the next one
        {"sdsdss?", 2}, {"sdsd?", 0},   {"sdskdk?s", 1},      // songs of a day that nobody heard of pass with it
        {"s+s?", 2},    {"s+s-s?", 3},  {"s+sk-?s?", 3},      // no new day: what was held back counts for the old one
        {"s+sd?", 1},   {"s+s?ds?", 1}, {"s+s+s--s?k?s", 5},  // a calendar that was ahead
    };
    const DateTime start = now;
    for (const auto& [events, songs] : cases) {
        SCOPED_TRACE(events);
        engine::ThePreferences().DeleteAll();
        DateTime real = now = start;
        MilestoneRewardModel::SetNetworkTime(real);
        auto day = std::make_unique<MilestoneRewardModel>();
        day->Reset();
        for (const char event : events) {
            if (event == 's' && day->NeedsDailyReset()) day->HoldBack(1);
            else if (event == 's') ++day->CurrentProgress;
            if (event == 's') day->Save();
            if (event == 'd') real = real + Hours(24);
            if (event != '-' && (event == 'd' || event == '+')) now = now + Hours(24);
            if (event == '-') now = now - Hours(24);
            if (event == 'k') {
                day = std::make_unique<MilestoneRewardModel>();
                day->Load();
            }
            if (event != '?') continue;
            MilestoneRewardModel::SetNetworkTime(real);
            day->CurrentProgress += day->SettleDay();
            day->Save();
        }
        EXPECT_EQ(day->CurrentProgress, songs);
    }
}

TEST_F(Lanterns, AreLitOnceAndTakenOnce) {
    EXPECT_EQ(model.UpdateMilestoneStates(ladder, 10), (std::vector{0, 1}));
    EXPECT_TRUE(model.UpdateMilestoneStates(ladder, 10).empty());
    EXPECT_EQ(model.GetNextMilestoneRequired(ladder), 20);
    EXPECT_EQ(MilestoneRewardModel::CalculateBannerState(model.MilestoneStates),
              MilestoneRewardBannerState::RewardAvailable);
    model.MilestoneStates[0] = model.MilestoneStates[1] = MilestoneState::Claimed;
    EXPECT_TRUE(model.UpdateMilestoneStates(ladder, 10).empty());
    EXPECT_EQ(MilestoneRewardModel::CalculateBannerState(model.MilestoneStates),
              MilestoneRewardBannerState::NextReward);
    EXPECT_EQ(MilestoneRewardModel::CalculateBannerState({}), MilestoneRewardBannerState::AllRewardsCleared);

    model.CurrentProgress = 10;
    model.Save();
    MilestoneRewardModel next;
    ASSERT_TRUE(next.Load());
    EXPECT_EQ(next.CurrentProgress, 10);
    EXPECT_EQ(next.MilestoneStates, model.MilestoneStates);
    engine::ThePreferences().SetText(MilestoneRewardModel::PREFS_DATA_KEY, "{\"CurrentProgress\": ");
    EXPECT_FALSE(next.Load());
}

TEST_F(Lanterns, HoldNoCoinsWhileTheGameHasNone) {
    const MilestoneRewardItemConfig coins{MilestoneRewardType::Currency, 20}, song{MilestoneRewardType::Song, 1};
    MilestoneRewardRemoteConfig config;
    config.Milestones = {{0, 1, {coins}}, {1, 3, {song, coins}}, {2, 5, {}}};
    EXPECT_EQ(MilestoneRewardModel::LadderOf(config).size(), 3u);
    Do("feature", {"CurrencyConfig", "{'enabled': false}"});
    const MilestoneLadder left = MilestoneRewardModel::LadderOf(config);
    ASSERT_EQ(left.size(), 2u);
    EXPECT_EQ(left[0].Milestone, 1);
    EXPECT_EQ(left[0].Rewards.size(), 1u);
    model.UpdateMilestoneStates(config.Milestones, 1);  // while there were coins
    EXPECT_EQ(MilestoneRewardModel::CalculateBannerState(model.StatesOf(left)), MilestoneRewardBannerState::NextReward);
}

TEST_F(Lanterns, PromiseNoMoreSongsThanAreLocked) {
    const MilestoneRewardItemConfig coins{MilestoneRewardType::Currency, 20}, song{MilestoneRewardType::Song, 1};
    MilestoneRewardRemoteConfig config;
    config.Milestones = {{0, 1, {song}}, {1, 3, {song, coins}}, {2, 5, {song}}};
    for (const SongPtr& locked : Catalogue(2)) locked->levelUnlock = static_cast<int>(UnlockKind::Video);
    const auto amounts = [&](const MilestoneStateMap& states = {}) {
        std::vector<std::size_t> held;
        for (const auto& lantern : MilestoneRewardModel::LadderOf(config, states))
            held.push_back(lantern.Rewards.size());
        return held;
    };
    using Held = std::vector<std::size_t>;
    EXPECT_EQ(amounts(), (Held{1, 2})) << "the third song is not there";
    Do("own", {"1"});
    EXPECT_EQ(amounts(), (Held{1, 1}));
    EXPECT_EQ(amounts({{0, MilestoneState::Claimed}}), (Held{1, 2})) << "what was paid takes nothing from the others";
    Do("own", {"0"});
    EXPECT_EQ(amounts(), (Held{1}));
    EXPECT_EQ(amounts({{0, MilestoneState::Claimed}}), (Held{0, 1})) << "a claimed lantern stays lit";
}

TEST_F(Lanterns, OfTwoWithOneIdTheFirstCounts) {
    MilestoneRewardRemoteConfig config;
    EXPECT_TRUE(MilestoneRewardModel::LadderOf(config).empty());
    config.Milestones = {{7, 2, {}}, {7, 9, {}}, {8, -5, {}}};
    const MilestoneLadder mended = MilestoneRewardModel::LadderOf(config);
    ASSERT_EQ(mended.size(), 2u);
    EXPECT_EQ(MilestoneRewardModel::GetMaxRequired(mended), 2);
}
