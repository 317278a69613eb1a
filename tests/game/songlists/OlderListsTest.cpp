#include "../songs/SongRun.h"
#include "engine/scene/Assets.h"
#include "engine/scene/Template.h"
#include "game/config/tables/RewardTables.h"
#include "game/kit/bus/MessageBus.h"
#include "game/songlists/commerce/ChartRankingManager.h"
#include "game/songlists/commerce/DiscountSongsService.h"
#include "game/songlists/commerce/SongSales.h"
#include "game/songlists/older/LevelRewardItem.h"
#include "game/songlists/older/SongListViewFillter.h"
#include "game/songs/packs/ConfigSongPackItem.h"

using namespace game;

namespace {

struct OlderLists : SongRun {
    SongList InstallPremium(int count, int price) {
        return Install(count, [price](ConfigSongDataItem& song) {
            song.SetTypes_S(SongTypes::RUBY);
            song.priceRuby = price;
        });
    }
    static void InstallRewards() {
        const auto rewards = ConfigManager::Instance().config_level_reward = std::make_shared<ConfigLevelReward>();
        for (const int level : {1, 3}) rewards->records.emplace_back(new ConfigLevelRewardModel{level, 5, 100, 0, 0});
        rewards->OnDataLoaded();
    }
    static std::string Rows(SongListTabType tab, SongListTabCategory category = SongListTabCategory::ALL) {
        std::string text;
        for (const OlderRow& row : SongListViewFillter::RowsOf(tab, category)) {
            if (const auto* song = std::get_if<SongPtr>(&row)) text += (*song)->IdToString();
            if (std::holds_alternative<LevelRewardDataInSongList>(row)) text += "R";
            if (std::holds_alternative<lblChartData>(row)) text += "-";
        }
        return text;
    }
    PlayerDataService& player = PlayerDataService::Instance();
};

}  // namespace

TEST_F(OlderLists, ThePriceThatIsShownIsTheOneThatIsTaken) {
    const SongList songs = InstallPremium(2, 45);
    songs[0]->offer = 0.2f;
    Player().SetRuby(36);
    EXPECT_EQ(SongSales::Price(*songs[0]), 36);
    EXPECT_FALSE(SongSales::CanAfford(*songs[1]));
    for (int again = 0; again < 2; ++again) {
        EXPECT_TRUE(SongSales::Buy(*songs[0], SongSales::Place::Shop));
        EXPECT_EQ(player.GetRuby(), 0);
    }
    EXPECT_EQ(IdsOf(SongSales::ForSale()), Ids{2});
    Player().SetRuby(45);
    EXPECT_TRUE(SongSales::Buy(*songs[1], SongSales::Place::Quest));
    EXPECT_TRUE(Noted("source=fullprice from=daily_quest"));
}

TEST_F(OlderLists, TheDaysDiscountEndsWithItsPurchase) {
    InstallPremium(3, 45);
    DiscountSongsService& discounts = DiscountSongsService::Instance();
    discounts.InitSongsForDiscount();
    EXPECT_EQ(discounts.IdSongDiscount(), -1) << "not on the first day";
    discounts.InitSongsPremium();
    const SongPtr song = discounts.SongDiscount();
    Player().SetRuby(23);
    EXPECT_TRUE(SongSales::Buy(*song, SongSales::Place::SongList));
    EXPECT_EQ(player.GetRuby(), 0);
    EXPECT_EQ(discounts.IdSongDiscount(), -1);
    EXPECT_NE(DiscountSongsService::GetCacheSongIDForDisCount(), song->id);
}

TEST_F(OlderLists, ARewardPaysOnceAndThenLeavesTheList) {
    Install(5, [](ConfigSongDataItem& song) {
        song.levelUnlock = song.id - 1;
        song.Category = 1 + song.id % 2;
    });
    InstallRewards();
    Player().SetLevel(1);
    EXPECT_EQ(Rows(SongListTabType::SONGS), "12R34R5");
    const int before = player.GetRuby();
    EXPECT_FALSE(LevelRewardItem::Claim(3));
    EXPECT_TRUE(LevelRewardItem::Claim(1));
    EXPECT_FALSE(LevelRewardItem::Claim(1));
    EXPECT_EQ(player.GetRuby(), before + 5);
    EXPECT_EQ(Rows(SongListTabType::SONGS), "1234R5");
    EXPECT_EQ(Rows(SongListTabType::SONGS, SongListTabCategory::BAND), "135");
}

TEST_F(OlderLists, AVideoPaysTheLevelItWasLastAskedFor) {
    MessageBus::Instance().Initialize();
    Do("abtest", {"AB_TEST_GET_LEVELREAWRD_WITH_ADS_AUG2", "0"});
    InstallRewards();
    Player().SetLevel(3);
    const auto row = engine::TheAssets().Load<engine::Template>("templates/songs/older/Reward");
    for (const int level : {1, 3}) {
        auto& item = *engine::Copy(*row).Get<LevelRewardItem>();
        item.InitDataForGift(level);
        item.ClaimBtnTap();  // the first video is given up
    }
    MessageBus::Announce({MessageBusType::ClaimLevelReward, {}});
    Frames(2);
    EXPECT_EQ(player.GetStateLevelReward(1), RewardLevelState::Unlock);
    EXPECT_EQ(player.GetStateLevelReward(3), RewardLevelState::Claimed);
}

TEST_F(OlderLists, TheChartsSaleLastsAsLongAsItsDate) {
    Install(20);
    ChartDataParseResult chart{0, "", "2027-01-13", {}};
    for (int id = 20; id > 0; --id) chart.data.push_back({id, 0, 21 - id, 21});
    const auto salesOf = [&](const std::string& date) {
        chart.last_time = date;
        ChartRankingManager::Instance().SetChart(chart);
        std::vector<float> sales;
        for (int id = 1; id <= 20; ++id) sales.push_back(ChartRankingManager::Instance().SongInTopChart(id));
        return sales;
    };
    const std::vector<float> first = salesOf("2027-01-13");
    EXPECT_EQ(salesOf("2027-01-13"), first);
    EXPECT_NE(salesOf("2027-01-20"), first);
    EXPECT_TRUE(Rows(SongListTabType::CHART).starts_with("-2019"));
}

TEST_F(OlderLists, AnOpenPackHasRoomForItsSongs) {
    const auto pack = std::make_shared<ConfigSongPackItem>();
    pack->str_songID = "1;2;3";
    EXPECT_EQ(WrapSongList::GetSizeByType(pack), 325);
    pack->state = true;
    EXPECT_EQ(WrapSongList::GetSizeByType(pack), 3 * 260 + 355);
}
