// The song race: its tables, its calendar, its prize, and the rivals that follow from the player's stars.
#include <fstream>

#include "../player/PlayerRun.h"
#include "engine/base/json/Json.h"
#include "engine/files/DataFolder.h"
#include "engine/files/Resources.h"
#include "engine/web/Web.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/analytics/SongEventHooks.h"
#include "game/assets/addressables/AddressablesLoader.h"
#include "game/config/app/GameConfigManager.h"
#include "game/config/app/GameInfo.h"
#include "game/config/features/EventFeatures.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/features/RewardFeatures.h"
#include "game/kit/Singleton.h"
#include "game/kit/composition/SceneSignals.h"
#include "game/kit/signals/SignalBusRegistration.h"
#include "game/liveops/songrace/ISongRaceManager.h"
#include "game/liveops/songrace/SongRaceModel.h"
#include "game/liveops/songrace/SongRaceService.h"
#include "game/liveops/songrace/SongRaceSignals.h"
#include "game/liveops/songrace/SongRaceUtil.h"
#include "game/liveops/songrace/field/RaceField.h"
#include "game/player/currency/CurrencySignals.h"
#include "game/social/profile/EditAvatarPopUp.h"
#include "game/social/profile/UserProfileServices.h"
#include "game/songs/unlock/SongUnlockRule.h"
#include "game/songs/unlock/SongUtilities.h"

using namespace game;

namespace {

// In the shipped table rank 1 begins at 12 stars, so a player who reaches the goal finishes first.
constexpr int kGoal = 15;

// The shipped tables, without the game around them.
struct Tables : EmptySongRaceManager {
    Tables() {
        std::string fault;
        rivals = *ReadFakeRaceTable(*engine::TheResources().Read("config/FakeSongRaceConfig", ".txt"), fault);
        rewards = *ReadRaceRewardTable(*engine::TheResources().Read("config/SongRaceRewardConfig", ".txt"), fault);
    }
    SongRaceFakeConfig GetFakeConfigBaseOnUserStar(int stars) const override { return RowOfStars(rivals, stars); }
    int GetPlayerRank(int stars) const override { return RowOfStars(rivals, stars).UserRanking; }
    // Goes from stars to the rank of their row and from the rank to its prize, so a prize can only
    // be as good as the row that the stars fall into.
    SongRaceRewardConfig GetRewardConfigByStar(int stars) const override {
        return RewardOfRank(rewards, GetPlayerRank(stars));
    }
    int GetAccumulatedStars() const override { return stars; }
    int GetTotalStarsRequired() const override { return kGoal; }
    int GetSongRaceSectionId() const override { return section; }

    // Tests may change these tables. A model that exists already does not notice, as Load passes
    // the rewards on when it makes the next one.
    SongRaceFakeConfigList rivals;
    SongRaceRewardConfigList rewards;
    // What the rivals are worked out from. The test of the field uses both as its loop variables.
    int stars = 0, section = 1;
};

// A race of 2 hours for 15 stars with a rest of 20 hours after it, over five locked songs. The
// model saves what it does, so a test can replace it with Load at any point and see what outlives
// a restart. The clock stands still unless a test moves it, which is why remaining times can be
// compared exactly.
struct SongRace : PlayerRun {
    SongRace() {
        config.EventDurationInSeconds = 2 * 3600;
        config.RequiredStarsForGoal = kGoal;
        config.CooldownDurationInSeconds = 20 * 3600;
        Singleton::GameConfigManager().FeatureConfig().SongRace.SetDefaultConfig(config);
        Player();
        songs = Catalogue(5);
        for (const SongPtr& song : songs) song->levelUnlock = static_cast<int>(UnlockKind::Video);
        model = Load();
    }
    std::unique_ptr<SongRaceModel> Load() {  // as the next start does
        // The manager and the prizes are in place before the saved race is read. Tests that change
        // tables.rewards do so before they call this.
        auto loaded = std::make_unique<SongRaceModel>();
        loaded->SetManager(&tables);
        loaded->SetRewardConfigs(tables.rewards);
        loaded->LoadFromPreviousData();
        return loaded;
    }
    // Counts the songs that are open by now. All five start locked behind a video, so in a test
    // that opens none itself this is the number of songs won.
    int Won() const {
        return static_cast<int>(
            std::ranges::count_if(songs, [](const auto& s) { return SongUtilities::IsSongUnlock(*s); }));
    }

    SongRaceConfig config;
    Tables tables;
    SongList songs;
    std::unique_ptr<SongRaceModel> model;
};

}  // namespace

TEST_F(SongRace, ReadsRangesHoweverTheyAreWritten) {
    // A range may have spaces around it, an en dash or an em dash, and its ends in either order: 7
    // to 3 is read as 3 to 7. A single number or a word is no range and gives 0 and 0.
    const std::tuple<const char*, int, int> cases[] = {{"3-7", 3, 7}, {" 3 \u2013 7 ", 3, 7}, {"7\u20143", 3, 7},
                                                       {"5", 0, 0},   {"a-b", 0, 0},          {"", 0, 0}};
    for (const auto& [text, from, to] : cases) {
        SongRaceFakeConfig row;
        row.UserStartRange = text;
        row.Init();
        EXPECT_EQ(std::pair(row.StartNumber, row.EndNumber), std::pair(from, to)) << text;
    }
    // The pairs lie on the borders of the rows: 2 stars are still rank 5 and 3 are rank 4, 11 are
    // rank 2 and 12 are rank 1. The last row has to hold for any higher number, here 5000.
    const std::pair<int, int> ranks[] = {{0, 5}, {2, 5}, {3, 4}, {8, 3}, {11, 2}, {12, 1}, {5000, 1}};
    for (const auto& [stars, rank] : ranks) EXPECT_EQ(tables.GetPlayerRank(stars), rank) << stars;
    // Without rows the answer is an empty row with rank 0, not a failure.
    EXPECT_EQ(RowOfStars({}, 3).UserRanking, 0);
}

TEST_F(SongRace, RefusesADamagedTableWithOneReason) {
    const std::string head = "UserRank\tSongReward\tAvatarReward\tReviveReward\n", row = "1\t1\t0\t0\n";
    std::string endless = head;
    // Each of these rows is good by itself. The table is refused for its size alone, about 800,000
    // characters.
    for (int i = 0; i < 100'000; ++i) endless += row;
    // In turn: nothing at all, a head without rows, a row with two of four columns, a word in
    // place of a number, a head that lacks columns, a web page, and too many rows.
    for (const std::string& table : std::vector<std::string>{"", head, head + "1\t2\n", head + "one\t1\t0\t0\n",
                                                             "UserRank\n1\n", "<html>", endless}) {
        std::string fault;
        EXPECT_FALSE(ReadRaceRewardTable(table, fault)) << table.substr(0, 60);
        EXPECT_NE(fault, "");
    }
    // The reader tells the reason through fault and leaves it to the caller to report it, so
    // nothing may be noted as an error here.
    EXPECT_EQ(Noted("error"), 0);
}

TEST_F(SongRace, PaysOnceAndKeepsItsRest) {
    model->CreateNewRaceData(config);
    model->AddStars(kGoal);
    EXPECT_TRUE(model->HasReachedGoal());
    model->EndSongRace();
    model = Load();  // ended between the last song and the claim
    EXPECT_FALSE(model->IsRewardClaimed());
    // The rank is set by hand, so the prize does not depend on how the race was ranked when it
    // ended.
    TheSongRace().EndRank = 1;
    model->RewardSongRace();
    model->RewardSongRace();
    model = Load();
    // The third claim comes after a restart, so it is the saved mark of the claim that must stop
    // it, not only the one in memory.
    model->RewardSongRace();
    EXPECT_EQ(Won(), 1);
    EXPECT_EQ(model->GetRemainingFreeReviveTime(), engine::TimeSpan::FromMinutes(30));
    EXPECT_EQ(model->GetRemainingCoolDownTime(now), Hours(20));
}

TEST_F(SongRace, WhoOwnsAllSongsWinsTheirPrice) {
    const SongRaceRewardConfig promised{.UserRank = 1, .SongReward = 2};
    // Enough songs are still locked to pay both as songs, so there are no coins.
    EXPECT_EQ(SongRaceModel::Payable(promised).CoinReward, 0);
    Do("own", {"1"});
    const int price = Singleton::FeatureConfig().CurrencyConfig.Config().CoinConfig.SongCoinCost;
    // With one song left to win, the prize of two is split: one song and the price of one in
    // coins. With none left it becomes two prices.
    EXPECT_EQ(std::pair(SongRaceModel::Payable(promised).SongReward, SongRaceModel::Payable(promised).CoinReward),
              std::pair(1, price));
    Do("own", {"0"});
    EXPECT_EQ(SongRaceModel::Payable(promised).CoinReward, 2 * price);

    ContainerBuilder builder;
    // The signals are declared before the scope is built, and the model gets the bus before it
    // pays, as the coins go out as a signal and are counted by this subscriber.
    RegisterSignalBus(builder);
    DeclareSignal<ModifyCurrencySignal<CurrencyType>>(builder);
    DeclareSignal<SongRaceReceiveRewardEvent>(builder);
    const auto scope = builder.Build();
    int paid = 0;
    scope->Resolve<SignalBus>().Subscribe<ModifyCurrencySignal<CurrencyType>>(
        [&](const auto& signal) { paid += signal.Amount; });
    model->SetSignalBus(scope->Resolve<SignalBus>());
    model->CreateNewRaceData(config);
    model->AddStars(kGoal);
    model->EndSongRace();
    for (int claim = 0; claim < 2; ++claim) model->RewardSongRace();
    // The prize for rank 1 is one song. With all songs owned it comes as one price, and the second
    // claim adds nothing.
    EXPECT_EQ(paid, price);

    Do("feature", {"CurrencyConfig", "{'enabled': false}"});
    // Without the currency there is nothing to pay in its place, so the promise stays at two
    // songs.
    EXPECT_EQ(SongRaceModel::Payable(promised).SongReward, 2);
}

// Each start begins with the shipped tables.
TEST_F(SongRace, FreeRevivesOfALongerPrizeAreKept) {
    const SongRaceRewardConfigList shipped = tables.rewards;
    // 120 minutes are more than the shipped 30. Loading with the shipped table must not cut what
    // was won down to its length.
    for (SongRaceRewardConfig& reward : tables.rewards) reward.ReviveReward = 120;
    model->CreateNewRaceData(config);
    model->AddStars(kGoal);
    model->EndSongRace();
    model->RewardSongRace();
    tables.rewards = shipped;
    EXPECT_EQ(Load()->GetRemainingFreeReviveTime(), Hours(2));
    now = now - Hours(20);  // a clock that is set back makes them no longer
    EXPECT_EQ(Load()->GetRemainingFreeReviveTime(), Hours(2));
}

// As the profile lists them: those of a set with a prefix have it in their names.
TEST_F(SongRace, AWonFaceIsOneOfTheProfiles) {
    engine::ReadJson(Singleton::GameInfo(), R"({ "ListAvatarSets": { "Default": { "Prefix": "dusk_" } } })");
    Singleton::AddressablesLoader().Initialize();
    const engine::Task<int> count = SongRaceModel::CountAvatars();
    // The count is done over several frames, so they have to run before its result can be read.
    // The limit of 600 keeps a count that never ends from hanging the test.
    for (int i = 0; i < 600 && !count.Done(); ++i) Frames();
    // 20 has to be at least the number of locked faces, as the comparison below expects all of
    // them to be won.
    for (SongRaceRewardConfig& reward : tables.rewards) reward.AvatarReward = 20;
    model->CreateNewRaceData(config);
    model->AddStars(kGoal);
    model->EndSongRace();
    model->RewardSongRace();
    std::vector<std::string> won = TheSongRace().RewardedAvatarList;
    std::ranges::sort(won);
    std::vector<std::string> locked = EditAvatarPopUp::GenerateAvatarIds({{"dusk_", count.Result()}});
    // The free faces come first in the list and nobody can win them, so they are taken off. Both
    // lists are sorted because the order of winning does not matter.
    locked.erase(locked.begin(), locked.begin() + UserProfileServices::FreeAvatarCount);
    std::ranges::sort(locked);
    EXPECT_EQ(won, locked);
}

TEST_F(SongRace, TheLastTwoWinNothing) {
    model->CreateNewRaceData(config);
    model->EndSongRace();
    TheSongRace().EndRank = 5;
    model->RewardSongRace();
    // The claim is closed although it brings nothing, so a race without a prize does not stay
    // open.
    EXPECT_TRUE(model->IsRewardClaimed());
    EXPECT_EQ(Won(), 0);
}

TEST_F(SongRace, KeepsTheTablesWithWhichItBegan) {
    model->SetFakeRaceConfigs(tables.rivals);
    model->CreateNewRaceData(config);
    model = Load();
    // These tables arrive while the race runs. It goes on with the ones saved at its start, so 8
    // stars are still rank 3, and the new table of one row applies from the next race on.
    model->SetFakeRaceConfigs({tables.rivals.front()});
    model->SetRewardConfigs({SongRaceRewardConfig{}});
    EXPECT_EQ(RowOfStars(model->FakeRaceConfigs(), 8).UserRanking, 3);
    EXPECT_EQ(RewardOfRank(model->RewardConfigs(), 1).SongReward, 1);
    model->CreateNewRaceData(config);
    EXPECT_EQ(model->FakeRaceConfigs().size(), 1u);
}

TEST_F(SongRace, EndsWhileTheGameIsClosedAndRestsSinceThen) {
    model->CreateNewRaceData(config);
    now = now + Hours(5);
    model = Load();
    EXPECT_LE(model->GetRemainingTime(now), Hours(0));
    EXPECT_FALSE(model->IsRewardClaimed());
    // The race ended by itself after 2 of the 5 hours. Its rest counts from that moment and not
    // from this start, so 20 - 3 = 17 hours are left.
    EXPECT_EQ(model->GetRemainingCoolDownTime(now), Hours(17));
}

TEST_F(SongRace, AClockThatWasAYearAheadHoldsNothingUp) {
    const engine::DateTime today = now;
    now = now + Hours(365 * 24);
    model->CreateNewRaceData(config);
    now = today;
    // The start now lies a year ahead. The time left is held to the length of a race, not a year
    // and 2 hours.
    EXPECT_EQ(Load()->GetRemainingTime(now), Hours(2));

    now = now + Hours(365 * 24);
    model->AddStars(kGoal);
    model->EndSongRace();
    model->RewardSongRace();
    now = today;
    model = Load();
    // The same holds for the rest and the free revives: both fall back to their full length, 20
    // hours and 30 minutes.
    EXPECT_EQ(model->GetRemainingCoolDownTime(now), Hours(20));
    EXPECT_EQ(model->GetRemainingFreeReviveTime(), engine::TimeSpan::FromMinutes(30));
    now = now + Hours(1);  // and it goes by from there
    EXPECT_EQ(Load()->GetRemainingCoolDownTime(now), Hours(19));
}

TEST_F(SongRace, ADamagedSaveIsNoRace) {
    // Broken text, a list in place of an object, a word for a number, an object without fields and
    // a negative goal. They all have to read as a race that is over and claimed, with no stars, so
    // nothing is left to pay.
    for (const char* save : {"{", "[1]", R"({"TotalStarsRequired": "many"})", "{}", R"({"TotalStarsRequired": -4})"}) {
        engine::TheDataFolder().Write(SongRacePersistentHandler::kFile, save);
        model = Load();
        EXPECT_TRUE(model->IsRewardClaimed()) << save;
        EXPECT_EQ(model->AccumulatedStars(), 0) << save;
    }
}

TEST_F(SongRace, RivalsKeepTheRankOfTheTable) {
    // Goes through 19 races with 0 to 15 stars in each. The loops count in the fields of tables
    // because the field asks the manager for both values.
    for (tables.section = 1; tables.section < 20; ++tables.section) {
        std::vector<SongRaceRacer> first;
        for (tables.stars = 0; tables.stars <= kGoal; ++tables.stars) {
            const std::vector<SongRaceRacer> racers = TheRaceField().Racers(tables, 5, 4, 12);
            ASSERT_EQ(racers.size(), 5u);
            EXPECT_TRUE(racers[0].Lane > 0 && racers[0].Lane < 4);
            const SongRaceFakeConfig row = tables.GetFakeConfigBaseOnUserStar(tables.stars);
            std::set<int> lanes, ranks;
            int ahead = 0;
            for (const SongRaceRacer& racer : racers) {
                lanes.insert(racer.Lane);
                ranks.insert(racer.Rank);
                // A rival with as many stars as the player is not ahead, so the number must match
                // FakeAhead exactly.
                ahead += racer.Stars > tables.stars ? 1 : 0;
                // Only the player can reach the goal; a rival there would have won the race before
                // its end.
                if (!racer.IsPlayer) EXPECT_LT(racer.Stars, kGoal);
            }
            EXPECT_EQ(lanes.size(), 5u);
            EXPECT_EQ(ranks, (std::set{1, 2, 3, 4, 5}));
            EXPECT_EQ(racers[0].Rank, row.UserRanking);
            EXPECT_EQ(ahead, row.FakeAhead);
            if (first.empty()) first = racers;
            for (std::size_t i = 0; i < racers.size(); ++i) {
                // The names are those seen at 0 stars, so within a race the rivals stay the same
                // while their stars move.
                EXPECT_EQ(racers[i].Name, first[i].Name);
                EXPECT_EQ(racers[i].Stars, TheRaceField().Racers(tables, 5, 4, 12)[i].Stars);  // opened once more
            }
        }
    }
}

TEST_F(SongRace, TakesNewerTablesAndKeepsThemForStartsWithoutANetwork) {
    const std::string head = "UserStartRange\tUserRanking\tFakeAhead\tFakeNeutral\tFakeBehind\n";
    engine::TheWeb().hosts.Set("races.test", folder + "/site");
    std::filesystem::create_directories(folder + "/site");
    std::ofstream(folder + "/site/ranks.tsv") << head + "0-99\t2\t1\t0\t3\n";
    config.FakeRacerConfigUrl = "https://races.test/ranks.tsv";
    Singleton::GameConfigManager().FeatureConfig().SongRace.SetDefaultConfig(config);
    ContainerBuilder builder;
    RegisterSignalBus(builder);
    DeclareSignal<ResultNextSongSignal>(builder);
    DeclareSignal<SongRaceReceiveRewardEvent>(builder);
    const auto scope = builder.Build();
    // The first round fetches the table and the second runs with its source gone. Both have to
    // finish loading, and each ends its service so that the next one starts anew.
    for (const bool isOnline : {true, false}) {
        if (!isOnline) std::filesystem::remove_all(folder + "/site");
        SongRaceService service(*model, scope->Resolve<SignalBus>(), *scope);
        service.Initialize({});
        for (int frame = 0; frame < 600 && !service.LatestTables().Done(); ++frame) Frames();
        // With 0 stars the shipped table says rank 5, so rank 2 can only come from the fetched
        // row.
        EXPECT_EQ(RowOfStars(model->FakeRaceConfigs(), 0).UserRanking, 2) << isOnline;
        service.Dispose();
    }
}

// The small games end the service in the middle of a race.
TEST_F(SongRace, SongsAreOfTheRaceAsLongAsItsServiceLives) {
    ContainerBuilder builder;
    RegisterSignalBus(builder);
    DeclareSignal<SongRaceStartEvent>(builder);
    const auto scope = builder.Build();
    const auto playType = [] { return AnalyticsHelper::SongPlayType().CheckOverrideSongPlayType("home"); };
    auto service = std::make_unique<SongRaceService>(*model, scope->Resolve<SignalBus>(), *scope);
    service->StartNewSongRace();
    EXPECT_EQ(playType(), "song_race");
    service->Dispose();
    // The play type is asked for through a static helper that outlives the service. The service
    // therefore has to take its override back, or songs played later would still count as the
    // race's.
    service.reset();
    EXPECT_EQ(playType(), "home");
}
