#include "../player/PlayerRun.h"
#include "engine/base/json/Json.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Assets.h"
#include "engine/scene/Template.h"
#include "engine/ui/Image.h"
#include "engine/web/Web.h"
#include "game/social/LeaderboardServices.h"
#include "game/social/SocialHelpers.h"
#include "game/social/boards/LeaderboardItem.h"
#include "game/social/friends/LevelRankingService.h"
#include "game/social/friends/RankingRecords.h"
#include "game/social/friends/RankingRow.h"
#include "game/social/profile/AvatarFrameLevelLoader.h"
#include "game/social/profile/EditUserProfilePopUp.h"
#include "game/social/share/SocialPost.h"
#include "game/ui/states/VisualState.h"

using namespace game;

namespace {

struct Rankings : PlayerRun {
    Rankings() { Service().Init(); }

    static std::vector<std::string> Names(const InfoInASong& song) {
        std::vector<std::string> names;
        for (const InfoPlayerInSong& entry : song.listPlayer) names.push_back(entry.player_name);
        return names;
    }

    // The ranks of the rows that are shared, and then the player's place among them.
    static std::vector<int> Shared(int players, std::size_t own) {
        std::vector<RawDataUserShare> rows;
        for (int rank = 1; rank <= players; ++rank) rows.push_back({rank});
        ShareDataRepones share;
        share.TakeRowsAround(rows, own);
        std::vector<int> ranks;
        for (const RawDataUserShare& row : share.rawDataUser) ranks.push_back(row.rank);
        ranks.push_back(share.indexMe);
        return ranks;
    }
};

TEST_F(Rankings, ASongIsRankedByScoreCrownsStarsAndName) {
    InfoInASong song;
    song.listPlayer = {{"a", "adam", 10, 10, 2},
                       {"z", "Zoe", 10, 10, 2},
                       {"s", "Stars", 10, 10, 3, 1},
                       {"b", "Best", 11, 11},
                       {"c", "Crown", 10, 10, 0, 1}};
    song.Sort();
    EXPECT_EQ(Names(song), (std::vector<std::string>{"Best", "Crown", "Stars", "Zoe", "adam"}));

    song.UpdateRankMe("a");
    EXPECT_TRUE(song.AddorUpdateMeScore({"a", "adam", 5, 5, 3, 2}));
    EXPECT_EQ(song.rankMeOld, 4);
    EXPECT_EQ(song.rankMe, 1);
    EXPECT_EQ(song.listPlayer[1].score, 10);
    EXPECT_FALSE(song.AddorUpdateMeScore({"a", "adam", 1, 1}));
}

TEST_F(Rankings, ALevelUpCountsAmongFriendsAtOnce) {
    LevelRankingService& ranking = LevelRankingService::Instance();
    Player().facebook_id = "me";
    ranking.LoadPlayerMe();
    OnePlayerRankingData& rival = ranking.infoAllSong.dicFriend["friend"];
    rival.id = "friend";
    rival.level = 2;
    EXPECT_EQ(ranking.infoAllSong.GetMeRankInFriendLeaderBoard(), 2);
    Player().levelNew = 3;
    EXPECT_EQ(ranking.infoAllSong.GetMeRankInFriendLeaderBoard(), 1);
}

TEST_F(Rankings, ATypedNameGoesBeforeTheAccounts) {
    struct Case {
        const char *username, *account, *shown;
    };
    for (const auto& [username, account, shown] : {Case{"User#0123456789", "", "User#0123456789"},
                                                   {"User#0123456789", "New Nightjar", "New Nightjar"},
                                                   {"User#12", "New Nightjar", "User#12"},
                                                   {"Mara", "New Nightjar", "Mara"},
                                                   {"", "New Nightjar", "New Nightjar"}}) {
        Player().username = username;
        Player().facebook_name = account;
        EXPECT_EQ(ShownName(), shown) << username;
        EXPECT_EQ(LeaderboardServices::OwnItem().name, shown);
    }
}

TEST_F(Rankings, AFriendsNewerResultsHideTheOlderForm) {
    OnePlayerRankingData player;
    ASSERT_TRUE(engine::ReadJson(player, R"({"rank":[{"Key":"1","Value":{"score":7}}],"new_rank":null})").empty());
    EXPECT_EQ(player.RankDict().size(), 1u);
    player.new_rank.emplace();
    EXPECT_TRUE(player.RankDict().empty());
}

TEST_F(Rankings, AShareHasThePlayerAndTwoNeighbours) {
    EXPECT_EQ(Shared(10, 0), (std::vector{1, 2, 3, 1}));
    EXPECT_EQ(Shared(10, 4), (std::vector{5, 6, 4, 2}));
    EXPECT_EQ(Shared(10, 9), (std::vector{10, 9, 8, 3}));
    EXPECT_EQ(Shared(1, 0), (std::vector{1, 2, 3, 1}));
    EXPECT_EQ(Shared(2, 1), (std::vector{1, 2, 3, 2}));
    EXPECT_EQ(SocialPost::ParseNameUserToShare("Möönlight"), "Möönl...");
    EXPECT_EQ(SocialPost::ParseNameUserToShare("Piano"), "P...");
    EXPECT_EQ(SocialPost::ParseNameUserToShare(""), "...");
}

TEST_F(Rankings, ARiseShowsThreeRowsAboveAndBelow) {
    LeaderboardServices::Items rivals(30);
    for (int stars = 0; auto& rival : rivals) rival.customInfo.star = stars++;
    EXPECT_FALSE(LeaderboardServices::ProcessRankUpData(rivals, 10, 10));
    const auto rise = LeaderboardServices::ProcessRankUpData(rivals, 10, 13);
    ASSERT_TRUE(rise);
    EXPECT_EQ(rise->OldRank, 21);
    EXPECT_EQ(rise->NewRank, 18);
    EXPECT_EQ(rise->LeaderboardSlice.front().rank, 15);
    EXPECT_EQ(rise->LeaderboardSlice.back().rank, 24);
}

TEST_F(Rankings, ATotalIsSentUntilTheServerHasTakenIt) {
    auto record = std::make_shared<PlayerSongModel>();
    record->star = 3;
    Player().new_song_data["1"] = record;
    Player().country = "de";
    engine::TheWeb().faults.Set("leaderboards", "silent");
    LeaderboardServices::StartLeaderboardSync();
    Frames(3);
    EXPECT_TRUE(LeaderboardServices::HasLeaderboardSubmissionFailed()) << "the game may be killed now";
    engine::TheWeb().faults.Set("leaderboards", "ok");
    LeaderboardServices::RetryFailedLeaderboardSync();
    Frames(5);
    EXPECT_FALSE(LeaderboardServices::HasLeaderboardSubmissionFailed());
}

TEST_F(Rankings, ARowOfTheWeeklyChallengeOffersItsChest) {
    const auto row = engine::TheAssets().Load<engine::Template>("templates/social/LeaderBoardItem");
    LeaderboardItem& item = *engine::Copy(*row).Get<LeaderboardItem>();
    item.IsWeeklyChallenge = true;
    LeaderboardServices::Entry rival;
    rival.rank = 2;
    item.Show(rival);
    EXPECT_EQ(item._rankBackgroundVisualState->StateName(), "WeeklyChallengeSilver");

    int asked = 0;
    MessageBus::Instance().Subscribe(MessageBusType::ShowWeeklyChallengeInfo, [&](const Message&) { ++asked; });
    item.OnRewardChestButtonClick();
    item.ShowRewardChest({engine::TheAssets().Load<engine::Sprite>("pictures/parts/chest-closed"),
                          MessageBusType::ShowWeeklyChallengeInfo});
    EXPECT_TRUE(item._rewardChestImage->Active());
    item.OnRewardChestButtonClick();
    Frames(2);
    EXPECT_EQ(asked, 1);
}

TEST_F(Rankings, RanksAndNamesAreWrittenAsTheyFit) {
    EXPECT_EQ(LeaderboardItem::RankText(999, 0.5f), "999");
    EXPECT_EQ(LeaderboardItem::RankText(1000, 0.12f), "Top\n12%");
    EXPECT_EQ(RankingRow::ConvertNumToText(999999), "999999");
    EXPECT_EQ(RankingRow::ConvertNumToText(2500000), "2M");
    EXPECT_TRUE(EditUserProfilePopUp::IsValidUsername("ÄÖÜäöüßÄÖÜäöüßÄÖ"));
    EXPECT_FALSE(EditUserProfilePopUp::IsValidUsername("seventeen-letters"));
    EXPECT_FALSE(EditUserProfilePopUp::IsValidUsername("two words"));
}

TEST_F(Rankings, TheLastFrameIsKeptAtHigherLevels) {
    const auto frame = [](int level) { return ResourcesManager::GetCachedAvatarFrame(level); };
    EXPECT_NE(frame(30), frame(1));
    EXPECT_EQ(frame(31), frame(30));
    EXPECT_EQ(frame(200), frame(30));
}

}  // namespace
