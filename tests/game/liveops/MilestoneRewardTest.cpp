// The lanterns of the day: what lights them, when a day ends, and what a claim pays.
#include "../player/PlayerRun.h"
#include "engine/files/Preferences.h"
#include "engine/files/Settings.h"
#include "engine/scene/Assets.h"
#include "game/assets/addressables/AddressablesLoader.h"
#include "game/config/features/FeatureConfig.h"
#include "game/gameplay/engine/GameplaySignals.h"
#include "game/kit/Singleton.h"
#include "game/kit/screens/Scenes.h"
#include "game/kit/signals/SignalBus.h"
#include "game/liveops/events/EventService.h"
#include "game/liveops/milestones/MilestoneRewardService.h"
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

// The whole ladder, with the server that tells it the time.
struct Ladder : PlayerRun {
    ~Ladder() override { service->Dispose(); }
    void Open(const std::string& type) {
        Do("feature",
           {"MilestoneRewardConfig", "{'config': {'progress_type': '" + type +
                                         "', 'ladder_start_threshold': 0, 'milestones': ["
                                         "{'milestone': 0, 'required': 2}, {'milestone': 1, 'required': 90}]}}"});
        const auto& flag = Singleton::FeatureConfig().MilestoneRewardConfig;
        bus = std::make_unique<SignalBus>();
        bus->DeclareSignal<MilestoneRewardSongStartedSignal>();
        bus->DeclareSignal<MilestoneRewardStateChangedSignal>();
        bus->DeclareSignal<MilestoneRewardClaimSignal>();
        bus->DeclareSignal<MilestoneRewardUnlockSignal>();
        bus->DeclareSignal<MilestoneRewardClaimedEventSignal>();
        bus->DeclareSignal<MilestoneRewardFirstStartSignal>();
        bus->DeclareSignal<RegisterEventBannerSignal>();
        bus->DeclareSignal<UnregisterEventBannerSignal>();
        model = std::make_unique<MilestoneRewardModel>();
        service = std::make_unique<MilestoneRewardService>(
            *bus, *model, nullptr,
            HandleFeatureCatalog::ForFeature(
                flag, engine::TheAssets().Load<CatalogConfig>("config/catalogs/MilestoneReward")));
        bool hasBegun = false;
        bus->Subscribe<MilestoneRewardFirstStartSignal>([&](const auto&) { hasBegun = true; });
        Singleton::AddressablesLoader().Initialize();
        service->Start();
        MessageBus::Announce({MessageBusType::OnSceneLoaded, Scenes::MergeSceneUI_3});
        for (int frame = 0; frame < 600 && !hasBegun; ++frame) Frames();
        ASSERT_TRUE(hasBegun);
    }
    void Kill(const std::string& type) {
        service->Dispose();
        service.reset();
        NextRun();
        TellServer();
        Open(type);
    }
    void Pass(int hours) {
        slept += hours * 60 * 60;
        now = now + Hours(hours);
    }
    void TurnCalendar(int hours) {
        now = now + Hours(hours);
        turned += hours;
        TellServer();
    }
    void TellServer() const { engine::TheSettings().Set("servers.clock_ahead", std::to_string(-turned * 60 * 60)); }
    void BeginSong() const {
        GlobalService::GetSongStartTotal(true);
        bus->Fire(MilestoneRewardSongStartedSignal());
    }

    std::unique_ptr<SignalBus> bus;
    std::unique_ptr<MilestoneRewardModel> model;
    std::unique_ptr<MilestoneRewardService> service;
    int turned = 0;
};

}  // namespace

// s: a song begins. d: a day passes. + and -: the player turns the phone's calendar by a day. k: the game is killed.
TEST_F(Ladder, EachSongCountsForTheDayInWhichItBegins) {
    const struct {
        std::string_view events;
        int songs;
    } cases[] = {
        {"ss", 2},     {"ssd", 0},   {"sds", 1},    {"sdsk", 1},   {"sdsks", 2},  // a new day knows its first song
        {"ssdsds", 1}, {"skd", 0},   {"skds", 1},                                 // and each has its own
        {"s+s", 2},    {"s+sk", 2},  {"s+s-s", 3},  {"s+sk-s", 3},                // no new day for a turned calendar
        {"s-sds", 1},  {"s+sds", 1}, {"s+ksds", 1},
    };
    for (const auto& [events, songs] : cases) {
        SCOPED_TRACE(events);
        engine::ThePreferences().DeleteAll();
        Open("Song");
        for (const char event : events) {
            if (event == 's') BeginSong();
            if (event == 'd') Pass(24);
            if (event == '+' || event == '-') TurnCalendar(event == '+' ? 24 : -24);
            if (event == 'k') Kill("Song");
            Frames(70);
        }
        EXPECT_EQ(model->CurrentProgress, songs);
        TurnCalendar(-turned);
        service->Dispose();
    }
}

TEST_F(Ladder, SecondsAfterNoonAreOfTheNewDay) {
    Open("Time");
    Frames(200, 0.1);
    EXPECT_NEAR(model->CurrentProgress, 20, 1);
    Pass(24);
    Frames(50, 0.1);
    EXPECT_NEAR(model->CurrentProgress, 5, 1);
    Kill("Time");
    EXPECT_NEAR(model->CurrentProgress, 5, 1);
}

TEST_F(Ladder, SecondsAreNoSongs) {
    Open("Time");
    Frames(1000, 0.1);
    EXPECT_EQ(model->CurrentProgress, 90);
    Kill("Song");
    EXPECT_EQ(model->CurrentProgress, 0);
    EXPECT_EQ(model->MilestoneStates[1], MilestoneState::CanClaim) << "a lantern that is lit stays so";
    BeginSong();
    EXPECT_EQ(model->CurrentProgress, 1);
    Kill("Time");
    EXPECT_EQ(model->CurrentProgress, 90);
    Kill("Song");
    EXPECT_EQ(model->CurrentProgress, 1);
    Pass(24);
    Frames(70);
    Kill("Time");
    EXPECT_LT(model->CurrentProgress, 5) << "each day has its own";
}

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
    slept += 2 * 60 * 60;
    EXPECT_EQ(MilestoneRewardModel::CurrentNetworkTime(), DateTime::Of(2027, 1, 1, 13));
    now = now + Hours(24);  // the player turns the calendar
    EXPECT_EQ(MilestoneRewardModel::CurrentNetworkTime(), DateTime::Of(2027, 1, 1, 13));
}

TEST_F(Lanterns, OutliveAServerThatWasAYearAhead) {
    Turn(18, 13);
    MilestoneRewardModel::SetNetworkTime(now + Hours(365 * 24));
    model.Reset();
    MilestoneRewardModel::SetNetworkTime(now);
    EXPECT_FALSE(model.NeedsDailyReset());
    slept += 24 * 60 * 60;
    EXPECT_TRUE(model.NeedsDailyReset());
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
