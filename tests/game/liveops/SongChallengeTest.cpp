// The daily challenge's schedule, songs and missions. The player's clock begins at ten in the morning.
#include "../player/PlayerRun.h"
#include "engine/files/Preferences.h"
#include "game/config/app/GameConfigManager.h"
#include "game/config/features/EventFeatures.h"
#include "game/config/features/FeatureConfig.h"
#include "game/kit/Singleton.h"
#include "game/liveops/challenge/SongChallengeController.h"
#include "game/player/inventory/Counter.h"
#include "game/songs/unlock/SongUnlockRule.h"
#include "game/songs/unlock/SongUtilities.h"

using namespace game;

namespace {

// Puts a controller over eight locked songs, of which 2 to 6 are easy, 7 and 8 hard and 1 without
// a difficulty. The handlers write S for a start and E for an end into one string, so a test can
// compare the whole course of events. A test edits config, hands it over with Schedule, moves the
// clock with Pass and plays with Earn.
struct Challenge : PlayerRun {
    Challenge() {
        songs = Catalogue(8);
        for (const SongPtr& song : songs) {
            song->difficulty = song->id == 1 ? "" : song->id <= 6 ? "Easy" : "Hard";
            song->levelUnlock = static_cast<int>(UnlockKind::Video);
        }
        // The group for 3 stars stands before the one for none, and the difficulties are written
        // in another case than the songs' own, so neither order nor case may matter.
        config.SongMilestone = {{3, {2, "easy", 0}, {2}}, {0, {1, "EASY", 0}, {}}};
        model.Load();
        challenge.OnEventStart += [this] { told += "S"; };
        challenge.OnEventEnd += [this] { told += "E"; };
    }
    void Schedule(int startHour, int duration) {
        config.StartHour = startHour;
        config.Duration = duration;
        Singleton::GameConfigManager().FeatureConfig().SongChallengeConfig.SetDefaultConfig(config);
        challenge.EventStatusCheck();
    }
    void Pass(int hours) {
        now = now + Hours(hours);
        challenge.EventStatusCheck();
    }
    SongResultProcessedData Earn(int id, int stars, int score = 100) {
        return challenge.RecordResult({std::to_string(id), score, 0, stars});
    }

    SongList songs;
    SongChallengeConfig config;
    SongChallengeModel model;
    SongChallengeController challenge{model};
    std::string told;
};

}  // namespace

TEST_F(Challenge, WaitsForItsHourAndEndsAfterItsDuration) {
    // Hour 35 counts as 35 - 24 = 11. It is ten, so GetDuration first tells the one hour until the
    // start, and once the session runs, the time until its end.
    Schedule(35, 4);
    EXPECT_EQ(challenge.GetTimeStatus(), EventTimeStatus::Locked);
    EXPECT_EQ(challenge.GetDuration(), Hours(1));
    EXPECT_TRUE(challenge.GetSongList().empty());
    Pass(1);
    EXPECT_EQ(challenge.GetEventCardState(), EventChallengeCardState::Unlocked);
    EXPECT_EQ(challenge.GetDuration(), Hours(4));
    Pass(4);
    // The session ended at 15 o'clock, which leaves 20 hours until 11 on the next day.
    EXPECT_EQ(challenge.GetStartDuration(), Hours(20));
    EXPECT_EQ(told, "SE");
}

TEST_F(Challenge, ANegativeHourCountsBackFromMidnight) {
    // -1 becomes 23, and from ten that is 13 hours.
    Schedule(-1, 4);
    EXPECT_EQ(challenge.GetStartDuration(), Hours(13));
}

TEST_F(Challenge, ASessionWithoutDurationEndsAsItStarts) {
    Schedule(10, 0);
    EXPECT_EQ(told, "SE");
    EXPECT_EQ(challenge.GetStartDuration(), Hours(24));
}

TEST_F(Challenge, AnotherDurationCountsFromTheNextSessionOn) {
    Schedule(0, 24);
    Schedule(0, 2);
    // The running session keeps the 24 hours it began with, so 14 are left until midnight. The 2
    // hours apply to the session that starts then.
    EXPECT_EQ(challenge.GetDuration(), Hours(14));
    Pass(14);
    EXPECT_EQ(challenge.GetDuration(), Hours(2));
}

TEST_F(Challenge, AYearAwayIsOneStep) {
    Schedule(9, 4);
    Pass(365 * 24);
    // The year adds only ESES to the first S, not a pair for each of its 365 days. It is ten
    // again, 3 hours before the end at 13 o'clock.
    EXPECT_EQ(told, "SESES");
    EXPECT_EQ(challenge.GetDuration(), Hours(3));
}

TEST_F(Challenge, AWrongCalendarLocksNobodyOut) {
    Schedule(9, 4);
    Pass(365 * 24);
    now = now - Hours(365 * 24);
    challenge.EventStatusCheck();
    // An upper bound is enough here: a session still tied to the later year would show about 365
    // days.
    EXPECT_LE(challenge.GetDuration(), Hours(4));
    Pass(24);
    EXPECT_LE(challenge.GetDuration(), Hours(24));
    EXPECT_EQ(challenge.GetStartTime().Hour(), 9);
}

TEST_F(Challenge, AfterAWrongCalendarTheSessionEndsWithItsDay) {
    Schedule(0, 24);
    Pass(365 * 24);
    Pass(-365 * 24);
    EXPECT_EQ(challenge.GetDuration(), Hours(14));
    Pass(14);
    EXPECT_TRUE(challenge.IsUnlocked());
    EXPECT_EQ(challenge.GetDuration(), Hours(24));
}

TEST_F(Challenge, ASongPlayedOverTheEndCountsForItsSession) {
    Schedule(0, 24);
    challenge.GetSongList();
    Global().playmode = GAME_PLAY_MODE::SONG_CHALLENGE;
    Pass(24);
    // The end is held back while the song is on, so no E is told until its result is paid.
    EXPECT_EQ(told, "S");
    Earn(2, 3);
    EXPECT_EQ(challenge.GetPlayerCurrentStar(), 3);
    TheCounter().isResultPaid = true;
    challenge.EventStatusCheck();
    EXPECT_EQ(told, "SES");

    Earn(3, 2);  // "Play next"
    // Nobody asked for the new session's list before this result, yet it is complete, and the 3
    // stars of the old session are not in the sum.
    EXPECT_EQ(challenge.GetSongList().size(), 3u);
    EXPECT_EQ(challenge.GetPlayerCurrentStar(), 2);
}

TEST_F(Challenge, AHarderVersionCountsForItsSong) {
    const auto harder = std::make_shared<ConfigSongDataItem>();
    harder->id = 102;
    harder->ParentSong = songs[1];
    songs[1]->SubSongs = std::make_shared<SongList>(SongList{harder});
    config.SongMilestone = {{0, {}, {4}}, {3, {}, {2}}};
    Schedule(0, 24);
    challenge.GetSongList();
    EXPECT_EQ(challenge.GetSongButtonState(*harder), ChallengeSongState::StarLocked);
    Earn(4, 3);
    Earn(2, 1);
    Earn(102, 2);
    // The better of 1 and 2 stars counts for song 2, so the sum is 3 + 2 = 5 and not 3 + 1 + 2 =
    // 6.
    EXPECT_EQ(challenge.SessionSong("2").star, 2);
    EXPECT_EQ(challenge.GetPlayerCurrentStar(), 5);
}

TEST_F(Challenge, StarsOpenTheNextGroupForGood) {
    Schedule(0, 24);
    EXPECT_EQ(IdsOf(challenge.GetSongList()), (std::vector{2, 3, 4}));
    challenge.ProcessMilestone();
    EXPECT_EQ(challenge.GetSongButtonState(*songs[1]), ChallengeSongState::Playable);
    EXPECT_TRUE(Earn(2, 2).IsNewHigh);
    EXPECT_EQ(challenge.GetSongButtonState(*songs[2]), ChallengeSongState::StarLocked);
    // Stars and score each keep their own best: 50 points are no new high, but song 2 rises from 2
    // to 3 stars, keeps its 100 points and opens the next group.
    EXPECT_FALSE(Earn(2, 3, 50).IsNewHigh);
    EXPECT_EQ(challenge.PreviousStarCount(), 2);
    EXPECT_EQ(challenge.SessionSong("2").score, 100);
    EXPECT_EQ(Service().GetSongData(songs[2].get())->unlockMethod, UNLOCK_METHOD::SONG_CHALLENGE);

    model.Load();
    EXPECT_EQ(challenge.GetPlayerCurrentStar(), 3);
    Pass(24);
    EXPECT_EQ(challenge.GetPlayerCurrentStar(), 0);
    EXPECT_EQ(IdsOf(challenge.GetSongList()), (std::vector{5, 6, 2}));
    EXPECT_TRUE(SongUtilities::IsSongUnlock(*songs[3]));
}

TEST_F(Challenge, WhoOwnsAllSongsFindsOthersOfThemEachDay) {
    config.SongMilestone = {{0, {1, "hard", 0}, {}}};
    for (const SongPtr& song : songs) SongUtilities::UnlockSong(*song, UNLOCK_METHOD::REWARD_AD, "");
    Schedule(0, 24);
    const std::vector<int> today = IdsOf(challenge.GetSongList());
    ASSERT_EQ(today.size(), 1u);
    Pass(24);
    // Only 7 and 8 are hard, so the second day must bring the one that the first did not.
    EXPECT_EQ(IdsOf(challenge.GetSongList()), std::vector{today == std::vector{7} ? 8 : 7});
}

TEST_F(Challenge, EachSongHasItsTurn) {
    // Three songs bring at most 9 stars, so the group at 99 stays shut and song 5 never gets a
    // turn.
    config.SongMilestone = {{0, {}, {2, 3, 4}}, {99, {}, {5}}};
    Schedule(0, 24);
    challenge.GetSongList();
    challenge.ProcessMilestone();
    const auto playNext = [this](int starsOfThree) {
        const int id = challenge.SongsInTurn().front()->id;
        // The clock moves on between plays so that they differ in time and the order of the turns
        // is definite.
        now = now + engine::TimeSpan::FromSeconds(120);
        Service().AddSongPlayed(id, "");
        Earn(id, id == 3 ? starsOfThree : 3);
        return std::to_string(id);
    };
    std::string played;
    for (int round = 0; round < 3; ++round) played += playNext(0);
    EXPECT_EQ(played, "234");
    for (int round = 0; round < 6; ++round) played += playNext(2);
    EXPECT_EQ(played, "234323432") << "the one that lacks a star comes often, but never twice in a row";
    played.clear();
    // The first of these plays gives song 3 its last star. After that no song lacks one, and the
    // one that has waited longest is next: 4, 2, 3 and so on.
    for (int round = 0; round < 7; ++round) played += playNext(3);
    EXPECT_EQ(played, "3423423");
}

TEST_F(Challenge, OpenMissionsComeFirst) {
    config.ChallengeUnlockCondition = {{3, "hard", 0}, {1, "easy", 6}};
    Schedule(0, 24);
    for (const int id : {2, 7})
        Player().SetSongData(std::to_string(id), std::make_shared<PlayerSongModel>(id, 0, 2, 10, 0, false, ""));
    const auto missions = SongChallengeController::GetMissions();
    // Two conditions make three missions. Song 7 is one of the three hard songs asked for, so that
    // mission stays open, the met one goes last, and the lock holds until all are met.
    ASSERT_EQ(missions.size(), 3u);
    EXPECT_EQ(missions[0].CurrentProgress, 2);
    EXPECT_EQ(missions[1].PlayListNavigationID, "hard");
    EXPECT_TRUE(missions[2].IsMet());
    EXPECT_TRUE(SongChallengeController::IsMissionLocked());
}

TEST_F(Challenge, AnUnreadableRecordBeginsAnew) {
    Schedule(0, 24);
    engine::ThePreferences().SetText(SongChallengeModel::PLAYER_PREF_KEY, "{\"Status\": 1, ");
    model.Load();
    EXPECT_EQ(challenge.GetTimeStatus(), EventTimeStatus::NotStarted);
}
