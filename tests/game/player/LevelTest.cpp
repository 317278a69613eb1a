#include "PlayerRun.h"
#include "engine/web/Web.h"
#include "game/assets/files/FileUtilities.h"
#include "game/config/features/FeatureConfig.h"
#include "game/kit/Singleton.h"
#include "game/kit/signals/SignalBusRegistration.h"
#include "game/player/currency/CurrencyService.h"
#include "game/player/level/PlayerLevelRewardService.h"
#include "game/player/level/PlayerLevelService.h"
#include "game/player/level/RewardItems.h"
#include "game/social/LeaderboardServices.h"
#include "game/songs/unlock/SongUtilities.h"

namespace game {
namespace {

struct Levels : PlayerRun {
    Levels() { Build(); }
    ~Levels() override { scope.reset(); }
    void Build(bool withCoins = true) {
        scope.reset();
        ContainerBuilder builder;
        RegisterSignalBus(builder);
        DeclareSignal<AddExpSignal>(builder);
        DeclareSignal<PlayerLevelChangedSignal>(builder);
        DeclareSignal<PlayerExpChangedSignal>(builder);
        DeclareSignal<LevelRewardGrantedSignal>(builder);
        DeclareSignal<LevelRewardCachedSignal>(builder);
        DeclareSignal<ModifyCurrencySignal<CurrencyType>>(builder);
        DeclareSignal<CurrencyBalanceChangedSignal<CurrencyType>>(builder);
        builder.Register<PlayerLevelModel>(Lifetime::Singleton);
        builder.Register<PlayerLevelExpCalculator>(Lifetime::Singleton).AsSelf().As<ILevelExpCalculator>();
        builder.Register<PlayerLevelService>(Lifetime::Singleton).As<IPlayerLevelService>();
        builder.Register<PlayerLevelRewardService>(Lifetime::Singleton);
        builder.Register<CurrencyModel<CurrencyType>>(Lifetime::Singleton);
        if (withCoins) builder.Register<CurrencyService<CurrencyType>>(Lifetime::Singleton);
        scope = builder.Build();
        scope->TryResolve<CurrencyService<CurrencyType>>();
    }
    void Milestones(std::vector<PlayerLevelRewardMilestone> milestones) {
        PlayerLevelConfig config;
        config.RewardMilestones = std::move(milestones);
        LevelRewardMilestone table;
        table.ApplyRemoteConfig(config);
        Rewards().ApplyLevelRewardConfigs(table);
    }
    IPlayerLevelService& Level() { return scope->Resolve<IPlayerLevelService>(); }
    PlayerLevelRewardService& Rewards() { return scope->Resolve<PlayerLevelRewardService>(); }
    CurrencyService<CurrencyType>& Purse() { return scope->Resolve<CurrencyService<CurrencyType>>(); }
    int Coins() { return Purse().GetCurrencyBalance(CurrencyType::Coin); }
    std::vector<std::uint32_t> Waiting() { return scope->Resolve<PlayerLevelModel>().GetMilestoneRewardsCached(); }
    static PlayerLevelReward Coin(int amount) { return {LevelRewardType::Coin, "", amount}; }

    std::shared_ptr<Container> scope;
};

TEST_F(Levels, TheCurveIsSinglePrecisionAndTruncates) {
    PlayerLevelExpCalculator curve;
    EXPECT_EQ(curve.GetExpRequiredForLevel(3), 1800u);
    EXPECT_EQ(curve.GetAccumulatedExpRequiredForLevel(5), 9400u);
    PlayerLevelConfig config = PlayerLevelExpCalculator::GetDefaultConfig();
    config.ExpLevelScaleMultiplier = 0.7f;
    config.AverageNoteCount = 333;
    curve.ApplyRemoteConfig(config);
    EXPECT_EQ(curve.GetExpRequiredForLevel(7), 8158u);
}

TEST_F(Levels, OneGrantRaisesSeveralLevelsInOrderAndSurvivesARestart) {
    std::vector<std::tuple<int, int, int, int>> changes;
    scope->Resolve<SignalBus>().Subscribe<PlayerExpChangedSignal>(
        [&](const PlayerExpChangedSignal& s) { changes.emplace_back(s.OldExp, s.NewExp, s.OldLevel, s.NewLevel); });
    Level().AddExp(1210);
    EXPECT_EQ(changes, (decltype(changes){{0, 1210, 0, 0}, {1210, 810, 0, 1}, {810, 10, 1, 2}}));
    PlayerLevelModel stored;
    EXPECT_EQ(std::pair(stored.GetPlayerLevel(), stored.GetCurrentExp()), std::pair(2, 10u));
}

TEST_F(Levels, ANewLevelReachesTheRankingsWithoutANewRecord) {
    const auto record = std::make_shared<PlayerSongModel>();
    record->star = 3;
    Player().new_song_data["1"] = record;
    Player().country = "de";
    engine::TheWeb().faults.Set("leaderboards", "silent");
    Level().AddExp(1);
    Frames(3);
    EXPECT_FALSE(LeaderboardServices::HasLeaderboardSubmissionFailed());
    Level().AddExp(1210);
    Frames(3);
    EXPECT_TRUE(LeaderboardServices::HasLeaderboardSubmissionFailed()) << "it is on its way, and nobody answers";
}

TEST_F(Levels, ExperienceCountsOnceOnWhateverCurve) {
    const auto standOn = [this](int notesOfASong) {
        PlayerLevelConfig config = PlayerLevelExpCalculator::GetDefaultConfig();
        config.AverageNoteCount = notesOfASong;
        scope->Resolve<PlayerLevelExpCalculator>().ApplyRemoteConfig(config);
        Level().ValidateData();
        return std::pair(Level().GetPlayerLevel(), Level().GetCurrentExp());
    };
    Level().AddExp(9500);
    EXPECT_EQ(standOn(200), std::pair(5, 100u));
    EXPECT_EQ(standOn(400), std::pair(5, 100u)) << "a steeper one takes nothing back";
    Level().AddExp(50);
    EXPECT_EQ(standOn(400), std::pair(5, 150u));
    EXPECT_EQ(standOn(0).first, 5) << "no level can be reached";
    EXPECT_EQ(standOn(200), std::pair(5, 150u));
    EXPECT_EQ(standOn(100), std::pair(6, 2450u)) << "a gentler one raises the level";
    EXPECT_EQ(standOn(200), std::pair(6, 0u)) << "and what it left over pays no other";
}

TEST_F(Levels, ATinyCurveEnds) {
    PlayerLevelConfig config;
    config.BaseNoteExp = 1;
    scope->Resolve<PlayerLevelExpCalculator>().ApplyRemoteConfig(config);
    Level().AddExp(4'000'000'000);
    EXPECT_EQ(Level().GetPlayerLevel(), PlayerLevelModel::kHighestLevel);
}

TEST_F(Levels, MilestonesWaitAndArePaidOnce) {
    const SongList songs = Catalogue(4);
    songs[0]->levelUnlock = 50;  // a record would not open it
    for (const std::size_t i : {1, 2, 3}) songs[i]->levelUnlock = -1;
    Milestones({{2, {Coin(100), {LevelRewardType::Song, "4", 2}}}, {2, {Coin(999)}}, {5, {Coin(50), Coin(-7)}}});
    RewardItemList granted;
    scope->Resolve<SignalBus>().Subscribe<LevelRewardGrantedSignal>(
        [&](const LevelRewardGrantedSignal& s) { granted = s.RewardItems; });

    Level().AddExp(15000);
    EXPECT_EQ(Waiting(), (std::vector{2u, 5u}));
    for (int claim = 0; claim < 2; ++claim) Rewards().GrantAllCachedReward();
    Rewards().ValidateMilestoneReward();
    EXPECT_EQ(Coins(), 150);
    EXPECT_TRUE(Waiting().empty());
    std::vector<std::pair<std::string, int>> shown;
    for (const auto& group : GroupStackableItem(granted))
        shown.emplace_back(group.data.RewardItemId, group.data.Amount);
    EXPECT_EQ(shown, (decltype(shown){{"coin", 150}, {"4", 1}, {"2", 1}}));
    EXPECT_TRUE(SongUtilities::IsSongUnlock(*songs[1]) && SongUtilities::IsSongUnlock(*songs[3]));
}

TEST_F(Levels, CoinsTakeThePlaceOfSongsThatNobodyHasLeft) {
    const SongList songs = Catalogue(2);
    for (const SongPtr& song : songs) song->levelUnlock = -1;
    Milestones({{1, {{LevelRewardType::Song, "", 1}, Coin(100)}}, {2, {{LevelRewardType::Song, "1", 2}}}});
    Level().AddExp(15000);
    Rewards().GrantAllCachedReward();
    const int price = Singleton::FeatureConfig().CurrencyConfig.Config().CoinConfig.SongCoinCost;
    EXPECT_TRUE(SongUtilities::IsSongUnlock(*songs[0]) && SongUtilities::IsSongUnlock(*songs[1]));
    EXPECT_EQ(Coins(), 100 + price) << "of two songs one was left";
}

TEST_F(Levels, AMilestoneThatCannotBePaidKeepsWaiting) {
    Build(false);
    Level().AddExp(400);
    Milestones({{1, {Coin(100)}}});
    Rewards().ValidateMilestoneReward();
    EXPECT_FALSE(Rewards().HasCacheReward()) << "the game has no coins";
    Rewards().GrantAllCachedReward();
    Build();
    Milestones({{2, {Coin(100)}}});
    EXPECT_FALSE(Rewards().HasCacheReward()) << "that level is no milestone for now";
    Rewards().GrantAllCachedReward();
    EXPECT_EQ(Waiting(), std::vector{1u});
    Milestones({{1, {Coin(100)}}});
    EXPECT_TRUE(Rewards().HasCacheReward());
    Rewards().GrantAllCachedReward();
    EXPECT_EQ(Coins(), 100);
}

TEST_F(Levels, CoinsAreSpentOnlyWhenTheyAreThere) {
    Purse().ModifyCurrency(CurrencyType::Coin, 50, {});
    EXPECT_EQ(Purse().GetPreviousCurrencyBalance(CurrencyType::Coin), 0);
    EXPECT_FALSE(Purse().TrySpendCurrency(CurrencyType::Coin, 51, {}));
    EXPECT_FALSE(Purse().TrySpendCurrency(CurrencyType::Coin, -5, {}));
    EXPECT_TRUE(Purse().TrySpendCurrency(CurrencyType::Coin, 50, {}));
    EXPECT_EQ(Coins(), 0);

    FileUtilities::SaveFile(R"({"CurrencyTable":{"Coin":2147483600}})", "CurrencyServiceSave");
    Build();
    Purse().ModifyCurrency(CurrencyType::Coin, 100, {});
    EXPECT_EQ(Coins(), std::numeric_limits<int>::max());
}

}  // namespace
}  // namespace game
