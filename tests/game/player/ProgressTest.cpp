// What the player reaches, gets and owns.
#include <nlohmann/json.hpp>

#include "../Multiplier.h"
#include "PlayerRun.h"
#include "game/config/app/GameConfigModel.h"
#include "game/config/tables/RewardTables.h"
#include "game/effects/LevelUpVFXData.h"
#include "game/player/inventory/Counter.h"
#include "game/player/log/LogActionService.h"
#include "game/player/records/ChangedData.h"
#include "game/player/records/SongCounts.h"
#include "game/result/ISongResultProcessor.h"
#include "game/rewards/ItemBaseData.h"
#include "game/songs/packs/ConfigSongPack.h"
#include "game/songs/unlock/SongUnlockRule.h"
#include "game/songs/unlock/SongUtilities.h"

using namespace game;

namespace {

using Progress = PlayerRun;

TEST_F(Progress, ASongThatWasOnlyTriedIsLockedAgain) {
    // The levels of songs 1 and 2 ask for a video, while song 3 keeps what the catalogue gave it.
    // Song 2 is also given away as a reward, so song 1 is the one that has nothing but a play to
    // its name.
    const SongList songs = Catalogue(3);
    songs[0]->levelUnlock = songs[1]->levelUnlock = static_cast<int>(UnlockKind::Video);
    Player().SetSongData(*songs[1], false, UNLOCK_METHOD::GIVE_AWAY_REWARD);
    // Playing leaves a record with a crown, three stars and 900 points for each song. Such a
    // record alone must not count as owning a song whose level asks for a video.
    for (const SongPtr& song : songs) Player().UpdateSongDataScore(song->id, 1, 3, 900, false, song->zrmID);
    EXPECT_FALSE(SongUtilities::IsSongUnlock(*songs[0]));
    EXPECT_TRUE(SongUtilities::IsSongUnlock(*songs[1]) && SongUtilities::IsSongUnlock(*songs[2]));
    // Setting an unlock method on a song that already has a record must add to that record, not
    // replace it: the three stars of the earlier play are still read below.
    Player().SetSongData(*songs[0], false, UNLOCK_METHOD::COIN);
    EXPECT_TRUE(SongUtilities::IsSongUnlock(*songs[0]));
    EXPECT_EQ(Player().GetPlayerSongData("1")->star, 3);
}

// Each row builds a fresh player, plays song 7 once and compares the record, the reported
// differences and the experience. The expected xp follows from 10 for a new star, 5 for a repeated
// one, 20 for a new crown and 10 for a repeated one. "More crowns" thus gives 3 * 5 + 10 + 20 =
// 45, and "more stars" gives 5 + 2 * 10 = 25.
TEST_F(Progress, APlayRaisesOnlyWhatItExceeds) {
    struct Reached {
        // The score is kept twice, plain and multiplied. In a play only the first three are given,
        // and its score is the multiplied one when a multiplier is in use: 2001 with multiplier 2
        // is stored as 1000 and 2001.
        int crowns, stars, score, multiplied = 0;
        bool operator==(const Reached&) const = default;
    };
    const struct {
        const char* what;
        // Empty means the song has no record at all, which differs from a record with score -1
        // that an unlock leaves. The first counts no beaten high score, the second counts one.
        std::optional<Reached> before;
        Reached play;
        int multiplier;  // 0: not in use
        Reached after;
        bool isNew;
        // firstScore is the gain over the old multiplied score, such as 2001 - 1600 = 401. A
        // record older than the multiplier holds 0 there, so its play of 500 counts in full, yet
        // its multiplied score is lifted to the plain 800 and no high score is counted.
        int xp, firstScore, highScores;
    } cases[] = {
        {"first play", {}, {1, 3, 900}, 0, {1, 3, 900, 900}, true, 50, 900, 0},
        {"first play, nothing hit", {}, {0, 0, 0}, 0, {0, 0, 0, 0}, true, 0, 0, 0},
        {"only unlocked before", {{0, 0, -1, 0}}, {0, 0, 0}, 0, {0, 0, 0, 0}, true, 0, 1, 1},
        {"worse", {{1, 3, 900, 900}}, {0, 2, 500}, 0, {1, 3, 900, 900}, false, 10, 0, 0},
        {"the same", {{1, 3, 900, 900}}, {1, 3, 900}, 0, {1, 3, 900, 900}, false, 25, 0, 0},
        {"more points", {{0, 2, 500, 500}}, {0, 1, 600}, 0, {0, 2, 600, 600}, true, 5, 100, 1},
        {"more stars", {{0, 1, 500, 500}}, {0, 3, 400}, 0, {0, 3, 500, 500}, true, 25, 0, 0},
        {"more crowns", {{1, 3, 900, 900}}, {2, 3, 100}, 0, {2, 3, 900, 900}, true, 45, 0, 0},
        {"multiplied", {{0, 0, 800, 1600}}, {0, 0, 2001}, 2, {0, 0, 1000, 2001}, true, 0, 401, 1},
        {"only by the multiplier", {{0, 0, 800, 800}}, {0, 0, 900}, 3, {0, 0, 800, 900}, true, 0, 100, 1},
        {"older than the multiplier", {{0, 0, 800, 0}}, {0, 0, 500}, 2, {0, 0, 800, 800}, true, 0, 500, 0},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(c.what);
        UseMultiplier(c.multiplier);
        PlayerDataModel player;
        player.levelNew = 20;  // far from the next
        // Without an earlier record the differences below are taken against zeros, so that
        // everything a first play reaches is new.
        const Reached was = c.before.value_or(Reached{});
        if (c.before) {
            player.SetSongData(
                "7", std::make_shared<PlayerSongModel>(7, was.crowns, was.stars, was.score, was.multiplied, false, ""));
            player.GetPlayerSongData("7")->played = true;
        }
        const auto result = player.UpdateSongDataScore(7, c.play.crowns, c.play.stars, c.play.score, false, "");
        const PlayerSongModel& is = *player.GetPlayerSongData("7");
        EXPECT_EQ((Reached{is.crown, is.star, is.score, is.scoreMult}), c.after);
        EXPECT_EQ(result.IsNewHighScore, c.isNew);
        // Stars and crowns are split into the part reached before and the part gained. Going from
        // one star to three reports 1 repeated and 2 new, while a worse play of two stars against
        // three reports 2 repeated and 0 new.
        EXPECT_EQ(std::tuple(result.RepeatedStar, result.NewStar, result.RepeatedCrown, result.NewCrown),
                  std::tuple(std::min(c.play.stars, was.stars), is.star - was.stars,
                             std::min(c.play.crowns, was.crowns), is.crown - was.crowns));
        EXPECT_EQ(std::tuple(player.xp, player.first_score, is.highScoreCount),
                  std::tuple(c.xp, c.firstScore, c.highScores));
        // Experience alone is reason enough to save: the row "worse" leaves the record as it was
        // but still earns 10 xp.
        EXPECT_EQ(player.is_need_save, c.isNew || c.xp > 0);
    }
}

TEST_F(Progress, SongsAddUp) {
    const SongList songs = Catalogue(2);
    Player().ClearPlayerSongs();
    // An unlock creates a record with score -1 that does not count as played. That is why the play
    // of 100 points below adds 100 - (-1) = 101 to first_score.
    Player().SetUnlockMethod(songs[0].get(), UNLOCK_METHOD::COIN);
    EXPECT_FALSE(Player().SongPlayed("1"));
    Player().UpdateSongDataScore(1, 3, 3, 100, false, "z1");
    EXPECT_TRUE(Player().SongPlayed("1"));
    // From here on the plays fall on the next day, and the 50 points of abc no longer go into
    // first_score.
    now = now + Hours(24);
    Player().UpdateSongDataScore(0, 5, 6, 50, false, "abc");
    Player().UpdateSongDataScore(2, 0, 5, 0, false, "z2");
    EXPECT_EQ(Player().first_score, 101) << "of the first day";
    EXPECT_EQ(Player().GetTotalStar(), 9);
    // Three songs have a record by now, but only two are counted as played.
    EXPECT_EQ(Player().GetTotalUniqueSongPlayed(), 2);
    EXPECT_EQ(Player().GetTotalRanking(), 60100);
    EXPECT_EQ(Service().GetMostProgressSong(), (std::vector<SongIds>{{2, "z2"}, {1, "z1"}}));
    ConfigManager::Instance().GameConfigs().ENABLE_REMOVE_OLDSONGS = true;
    // Leaving out songs the catalogue lacks takes the 30000 of abc away from the 60100 above. The
    // records themselves are untouched; the setting is read anew at each call.
    EXPECT_EQ(Player().GetTotalRanking(), 30100) << "the catalogue has no abc";
}

TEST_F(Progress, ExperienceRaisesTheLevel) {
    const auto& told = Hear(MessageBusType::UserLevelChanged);
    // Levels 1 to 5 cost 50 each and level 6 costs 100, so 357 xp carries the player from level 1
    // to level 7 with 7 left over.
    Player().xp = 5 * 50 + 100 + 7;
    Player().CheckForLevelUp();
    EXPECT_EQ(std::pair(Player().levelNew, Player().xp), std::pair(7, 7));
    ASSERT_EQ(told.size(), 1u) << "at once, and once";
    // A rise over several levels is told in one message that carries the level from before the
    // first step. No frame passes before it is read, so it must be sent within CheckForLevelUp.
    EXPECT_EQ(told[0].data.Find<LevelUpVFXData>()->OldLevel, 1);
    // The price climbs with the level up to 6000 at level 99, but level 100 asks for just 50
    // again.
    for (const auto& [level, required] : {std::pair{5, 50}, {6, 100}, {46, 1500}, {99, 6000}, {100, 50}}) {
        Player().levelNew = level;
        EXPECT_EQ(Player().NextLevelXP(), required) << level;
    }
    EXPECT_EQ(PlayerDataModel::CalculateXPForLevel(1, 3, 4, 100), 204);

    PlayerDataModel older;
    older.SetSongData("7", std::make_shared<PlayerSongModel>(7, 1, 3, 900, 0, false, ""));
    older.SetSongData("abc", std::make_shared<PlayerSongModel>(0, 0, 2, 500, 0, false, "abc"));
    // The migration pays old records at the rate of repeated plays: 3 * 5 + 10 = 25 for song 7 and
    // 2 * 5 = 10 for abc. The second call must add nothing, or the player would be paid twice.
    for (int i = 0; i < 2; ++i) older.MigrateToNewLevelSystem();
    EXPECT_EQ(older.xp, 25 + 10);
}

TEST_F(Progress, APlayOfSeveralRoundsCountsOnce) {
    // The song being played is set beforehand, and it is the same song 7 that the results below
    // name.
    Global().SetCurrentSongPlay(Catalogue(7).back());
    // Plays one song through to its third round, with scores that are running totals, and returns
    // the last answer. Process is called four times, yet all calls must be judged against the
    // record as it stood before the play, or the last one would report no new stars.
    const auto play = [](int scorePerRound) {
        // Clearing the counter begins a new play. Without it the rounds of the second call would
        // be taken as more of the first play.
        TheCounter().Clear();
        SongResultProcessedData result;
        for (const int round : {1, 2, 3, 3}) {  // the result screen asks again
            result = SongResultProcessor().Process(
                {.SongId = "7", .Score = round * scorePerRound, .Star = 3, .Crown = round == 1 ? 0 : round});
        }
        return std::tuple(result.IsNewHigh, result.NewStarCount, result.NewCrownCount);
    };
    EXPECT_EQ(play(100), std::tuple(true, 3, 3));
    // The record is fetched once and read again after the second play, so a play has to update the
    // stored record in place rather than put another in its stead.
    const auto record = Player().GetPlayerSongData("7");
    // Three new stars and three new crowns are worth 30 + 60 = 90 xp, of which 50 pay for level 2.
    EXPECT_EQ(std::pair(Player().levelNew, Player().xp), std::pair(2, 90 - 50));
    EXPECT_EQ(std::tuple(record->score, record->playedCount, record->highScoreCount), std::tuple(300, 1, 0));

    EXPECT_EQ(play(200), std::tuple(true, 0, 0));
    // The second play repeats the same stars and crowns for 15 + 30 = 45 xp. Both plays make 135,
    // and two levels at 50 each leave 35.
    EXPECT_EQ(std::pair(Player().levelNew, Player().xp), std::pair(3, 90 + 45 - 100));
    EXPECT_EQ(std::tuple(record->score, record->playedCount, record->highScoreCount), std::tuple(600, 2, 1));
}

TEST_F(Progress, CheckpointsOnlyRiseUnlessForced) {
    // The rows build on each other, so their order matters. Stars are compared first and the score
    // only between equal stars: 900 points with one star lose to 400 with two, while 100 points
    // with three stars win.
    const struct {
        int score, stars;
        bool force;
        int keptScore;
    } saves[] = {{400, 2, false, 400}, {300, 2, false, 400}, {900, 1, false, 400},
                 {450, 2, false, 450}, {100, 3, false, 100}, {50, 1, true, 50}};
    for (const auto& save : saves) {
        Player().SaveSongCheckpoint("5", save.score, save.stars, save.force);
        EXPECT_EQ(Player().GetSongCheckpoint("5")->score, save.keptScore) << save.score;
    }
    // Storing a checkpoint does not by itself ask for an upload.
    EXPECT_FALSE(Player().is_need_sync);
}

TEST_F(Progress, FavouritesAreToldWhenTheyChange) {
    const SongPtr song = Catalogue(1)[0];
    const auto& told = Hear(MessageBusType::FavoriteChanged);
    EXPECT_TRUE(Player().SetFavorite(song.get(), true, "home"));
    EXPECT_FALSE(Player().SetFavorite(song.get(), true, "home"));
    EXPECT_TRUE(Player().IsFavorite("1"));
    // The result tells whether the song was newly added, not whether something changed: removal
    // returns false although it sends the second message.
    EXPECT_FALSE(Player().SetFavorite(song.get(), false, "home"));
    Frames();
    EXPECT_EQ(told.size(), 2u);
    EXPECT_EQ(std::pair(Noted("Favorite_chose from=home"), Noted("Favorite_remove")), std::pair(1L, 1L));
}

TEST_F(Progress, TimeWithoutAdsRunsOut) {
    // The duration is in minutes and the time left is in seconds: an hour into 90 minutes, 30 * 60
    // = 1800 remain.
    Player().ActivateNoInterAds(90);
    now = now + Hours(1);
    EXPECT_FLOAT_EQ(Player().GetTimeNoFs(), 1800);
    now = now + Hours(1);
    EXPECT_FALSE(Service().GetRemoveFullAdsNoLimmit());
    EXPECT_EQ(Player().SyncLocalData().NoInterAdsExpiryTime, 0);
}

TEST_F(Progress, CoinsAndDiamondsAddUp) {
    const auto& told = Hear(MessageBusType::CoinChanged);
    // The amount 0 sends no message, hence two for three calls. Coins may fall below zero: 30 - 50
    // leaves -20.
    for (const int amount : {30, 0, -50}) Service().AddCoin(amount);
    Frames();
    ASSERT_EQ(told.size(), 2u);
    EXPECT_EQ(told[1].data.Find<ChangedData>()->AddedData(), -50);
    EXPECT_EQ(LogActionService::Instance().GetLogAction().coin_spent, 50);
    EXPECT_EQ(Player().coin, -20);
    // Gains and losses are also summed apart, with differing signs: coin_achive holds the 30
    // gained and coin_spent a positive 50, whereas rubies_spend holds -10.
    EXPECT_EQ(Player().coin_achive, 30);
    Service().AddRuby(25, false);
    Service().AddRuby(-10, false);
    EXPECT_EQ(Player().ruby, 15);
    EXPECT_EQ(Player().total_ruby, 25);
    EXPECT_EQ(Player().rubies_spend, -10);
    Service().AddGachaKey(3);
    // Keys stop at zero, unlike coins: taking 5 of 3 leaves none, not -2.
    Service().AddGachaKey(-5);
    EXPECT_EQ(Service().GetGachaKey(), 0);

    ConfigSongDataItem song;
    song.id = 9;
    song.priceRuby = 10;
    EXPECT_TRUE(Service().BuySong(song));
    // The song is already owned, and the refused second purchase takes nothing: 15 - 10 leaves the
    // 5 rubies checked below.
    EXPECT_FALSE(Service().BuySong(song));
    EXPECT_EQ(Player().ruby, 5);
    EXPECT_TRUE(Service().IsSongPurchased("9"));
}

TEST_F(Progress, SongsOfTheContentServiceAreOwnedOneByOne) {
    ConfigSongDataItem moon, sun;
    // Neither song is given a number, so zrmID is all that tells them apart. A lookup by number
    // alone would make buying one count for both.
    moon.zrmID = "moon";
    sun.zrmID = "sun";
    EXPECT_TRUE(Service().BuySong(moon));
    EXPECT_TRUE(Service().IsSongPurchased(&moon));
    EXPECT_FALSE(Service().IsSongPurchased(&sun));

    Player().SetSongData(sun, true, UNLOCK_METHOD::NORMAL);
    EXPECT_FALSE(Service().IsSongUnlock(sun)) << "it asks for a level";
    // A level of -1 asks for nothing, so the record made above is now enough.
    sun.levelUnlock = -1;
    EXPECT_TRUE(Service().IsSongUnlock(sun));
    // A song that was bought but not played has -1 stars, which keeps it apart from one played
    // without earning any.
    EXPECT_EQ(Service().GetNumberOfStars(&moon), -1);
}

TEST_F(Progress, PacksAndItemsAreGivenOnce) {
    Catalogue(4);
    const auto packs = ConfigManager::Instance().configSongPack = std::make_shared<ConfigSongPack>();
    for (const auto& [id, songs] : {std::pair{7, "1;2"}, {8, "3"}}) {
        packs->records.push_back(std::make_shared<ConfigSongPackItem>());
        packs->records.back()->id = id;
        packs->records.back()->str_songID = songs;
    }
    const auto item = [](const char* type, int value, bool consumable) {
        const auto made = std::make_shared<ItemSongData>(type);
        made->Value = value;
        made->Consumable = consumable;
        made->SongList = {"4"};
        return made;
    };
    // The list also holds a null item and a pack number that no record has. Both must be passed
    // over without stopping the items around them.
    const std::vector<std::shared_ptr<ItemBaseData>> items{
        item(ItemType::DIAMOND, 40, true),     nullptr,
        item(ItemType::EXP_MULTI, 2, false),   item(ItemType::UNLOCK_SONGPACK, 8, false),
        item(ItemType::UNLOCK_SONG, 0, false), item(ItemType::UNLOCK_SONGPACK, 99, false)};
    const ConfigSongPackItem& pack = *packs->records[0];
    EXPECT_FALSE(Service().BuySongPack(pack)) << "no diamonds";
    Service().UpdatePlayerData(items, true);
    // Taken before the clock moves, so that the comparison would also notice a second gift that
    // only renewed the time of a purchase.
    const auto owned = Player().song_buy;
    now = now + Hours(1);
    // The flag decides whether consumable items are given. The diamonds therefore come once, and
    // 40 less the price of one pack is what remains at the end.
    Service().UpdatePlayerData(items, false);
    EXPECT_EQ(Player().song_buy, owned) << "since the first time";
    EXPECT_TRUE(owned.size() == 2 && owned.Has("3") && owned.Has("4") && Service().IsBoughtPack(8));

    EXPECT_TRUE(Service().BuySongPack(pack));
    EXPECT_FALSE(Service().BuySongPack(pack));
    EXPECT_TRUE(Service().CheckSongPackBought(pack));
    EXPECT_EQ(Service().GetRuby(), 40 - pack.priceDiamond);
}

TEST_F(Progress, TheNextDaysSongPackHoldsOtherSongs) {
    Player();
    const SongList songs = Catalogue(5);
    for (const SongPtr& song : songs) {
        // Every song is locked behind a video, so the songs owned at the end can only come from
        // the two rewards.
        song->levelUnlock = static_cast<int>(UnlockKind::Video);
        song->SetTypes_S(SongTypes::UNLOCK_BY_VIDEO);
    }
    Service().OnClaimSongPackReward();
    EXPECT_FALSE(Service().CanOfferSongPackReward());
    now = now + Hours(24);
    EXPECT_TRUE(Service().CanOfferSongPackReward());
    Service().OnClaimSongPackReward();
    // Each reward opens two songs. Four are owned only if the second day's pack repeats none of
    // the first's.
    EXPECT_EQ(std::ranges::count_if(songs, [](const SongPtr& song) { return SongUtilities::IsOwnedByPlayer(*song); }),
              4);
}

TEST_F(Progress, ALevelsRewardIsClaimed) {
    EXPECT_EQ(Service().GetStateLevelReward(2), RewardLevelState::Lock);
    Player().SetLevel(2);
    EXPECT_EQ(Service().GetStateLevelReward(2), RewardLevelState::Unlock);
    Service().AddLevelRewardForUser({.level = 2, .diamond = 3, .coin = 20, .song = 9});
    Frames(130);
    // Everything below is read in a new run, so both the claim and what it paid must have been
    // stored by then.
    NextRun();
    EXPECT_EQ(Service().GetStateLevelReward(2), RewardLevelState::Claimed);
    EXPECT_TRUE(Service().GetRuby() == 3 && Service().GetCoin() == 20 && Service().IsSongPurchased("9"));
}

TEST_F(Progress, AnAccountIsLinkedByWhatItTells) {
    Player().SetEmail("old@example.org");
    Service().LinkFacebook(nlohmann::ordered_json::parse(R"({"id": "42", "name": null, "location": {"name": "Hue"}})"));
    // A null name becomes empty text, the place is taken from inside its object, and the email
    // that the reply lacks stays as it was. Unlinking then clears that email too.
    EXPECT_EQ(Player().facebook_id + Player().facebook_name + Player().facebook_location + Player().email,
              "42Hueold@example.org");
    Service().UnlinkFacebook();
    EXPECT_EQ(Player().facebook_id + Player().facebook_location + Player().email, "");
}

TEST(SongCounts, BeginWithTheFirstEntry) {
    SpecialSongData views;
    for (const int song : {5, 6, 5}) views.AddView(song);
    // UpdateView sets the count of a song where AddView raises it by one, so song 6 goes from 1 to
    // 9.
    views.UpdateView(6, 9);
    EXPECT_EQ(std::tuple(views.GetViewItemData(5), views.GetViewItemData(6), views.GetViewItemData(7)),
              std::tuple(2, 9, 0));
    ListSongEndlessInfo plays;
    // Two calls with 3 come to 4, not 6. A song without an entry gives -1 here, where the views
    // above give 0.
    for (int i = 0; i < 2; ++i) plays.Add(5, 3);
    EXPECT_EQ(std::pair(plays.GetTotalPlay(5), plays.GetTotalPlay(6)), std::pair(4, -1));
}

}  // namespace
