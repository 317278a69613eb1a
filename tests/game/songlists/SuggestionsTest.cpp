#include "../songs/SongRun.h"
#include "game/config/features/SongFeatures.h"
#include "game/player/TimeManager.h"
#include "game/songlists/daily/DailySongChoiceService.h"
#include "game/songlists/daily/SOTDService.h"
#include "game/songlists/suggestions/PlayOrder.h"
#include "game/songlists/suggestions/PlayerSegment.h"
#include "game/songlists/suggestions/QuickPlay.h"
#include "game/songlists/suggestions/SongPromotionPopupService.h"

using namespace game;
using engine::DateTime;

namespace {

struct Suggestions : SongRun {
    SongList InstallLocked(int open, int locked) {
        return Install(open + locked, [open](ConfigSongDataItem& song) { song.levelUnlock = song.id > open ? -1 : 0; });
    }
    static void SetTime(int hour, int minute) {
        TimeManager::Instance().SetGameTime(DateTime::Of(2027, 1, 13, hour, minute));
    }
};

}  // namespace

TEST_F(Suggestions, TheSongOfTheDayIsDrawnOnceAWindow) {
    Do("feature", {"SongOfTheDayConfig", "{'enabled': true, 'config': {'times_per_day': 3}}"});
    InstallLocked(2, 10);
    PlayerDataService::Instance().SetTutorialDone(true);
    SetTime(15, 58);
    SOTDService service(30);
    int draws = 0;
    service.OnSetSOTD += [&](const SOTDModel&) { ++draws; };
    service.Initialize();
    Frames(60, 0.1);
    EXPECT_EQ(draws, 1);
    EXPECT_GT(service.GetSOTD()->first, 2) << "it is a locked one";
    EXPECT_EQ(service.EndOfDay().ToText("HH:mm"), "16:00");

    SetTime(16, 0);
    Frames(60, 0.1);
    EXPECT_EQ(draws, 2);
    EXPECT_EQ(service.EndOfDay().ToText("dd HH:mm"), "14 00:00");

    Do("own", {"0"});
    EXPECT_TRUE(service.IsSOTDExist());
    TimeManager::Instance().SetGameTime(DateTime::Of(2027, 1, 14, 0, 1));
    EXPECT_FALSE(service.IsSOTDExist() || service.GetSOTD()) << "nothing is left to give";
    service.Dispose();
}

TEST_F(Suggestions, TheLastLockedSongIsNotTheSongOfEveryNight) {
    InstallLocked(2, 1);
    PlayerDataService::Instance().SetTutorialDone(true);
    SetTime(15, 58);
    SOTDService service(30);
    service.Initialize();
    Frames(60, 0.1);
    ASSERT_TRUE(service.IsSOTDExist());
    TimeManager::Instance().SetGameTime(DateTime::Of(2027, 1, 14, 0, 1));
    Frames(60, 0.1);
    EXPECT_FALSE(service.IsSOTDExist()) << "tonight gifts can give it";
    service.Dispose();
}

TEST_F(Suggestions, TheDailyOfferIsOfThreeLockedSongsOrAllThereAre) {
    for (const auto& [locked, offered] : {std::pair(0, 0u), {2, 2u}, {12, 3u}, {25, 3u}}) {
        InstallLocked(3, locked);
        DailySongChoiceService service;
        service.RefreshSuggestedSongs();
        const Ids& ids = service.Model().SuggestedSongIDs;
        EXPECT_EQ(std::set(ids.begin(), ids.end()).size(), offered) << locked;
        for (const int id : ids) EXPECT_GT(id, 3);
    }
}

TEST_F(Suggestions, APromotionIsDueFromItsStartOn) {
    SongPromotionPopupConfig config;
    config.ReOpenTrigger = 3;
    std::string due;
    for (int start = 1; start <= 4; ++start) {
        SongPromotionPopupService service;
        service.Start();
        due += service.ShouldShowByReOpen(config) ? 'x' : '.';
        service.Dispose();
        NextRun();
    }
    EXPECT_EQ(due, "..xx");
    EXPECT_TRUE(SongPromotionPopupService::HasExtension("https://a.example/b.MP4?v=2.json", ".mp4"));
}

TEST_F(Suggestions, QuickPlayOffersWhatWasUnlockedButNeverPlayedFirst) {
    const SongList songs = InstallLocked(2, 3);
    Earn(1, 2);
    PlayerDataService::Instance().GetSongData(songs[0].get())->played = true;
    Player().UpdateSongDataScore(4, 0, 0, PlayerSongModel::kNeverPlayed, true, "");
    SongFilterContext context;
    context.MaxFilteredSongCount = 3;
    const Ids ids = IdsOf(QuickPlaySongFilterStrategy().GetSongConfigs(context));
    ASSERT_EQ(ids.size(), 3u);
    EXPECT_EQ(ids.front(), 4);
}

TEST_F(Suggestions, EachSongHasItsTurn) {
    const SongList songs = InstallLocked(4, 4);
    songs[3]->SubSongs = std::make_shared<SongList>(SongList{Song(40)});
    const auto play = [&](int id, int at) {
        Earn(id, 1);
        Player().MarkSongPlayed(id, "");
        Player().listSongPlayed.push_back({id, "", at});
    };
    const auto win = [&](int id) { Player().SetSongData(*songs[id - 1], false, UNLOCK_METHOD::SONG_SPIN_REWARD); };
    play(1, 100), play(2, 300), play(3, 200), play(4, 50), play(40, 250);  // the last one in its harder version
    Player().UpdateSongDataScore(5, 0, 0, 0, false, "");                   // opened on its day, and left
    EXPECT_EQ(IdsOf(InPlayOrder(songs)), (Ids{1, 3, 4, 2, 5, 6, 7, 8}));

    // Also one that was tried on its day is new to who wins it, but not to who keeps what they have just played.
    play(6, 20), play(7, 400);
    Player().SetLastSongPlayNewID(SongIds(7, ""));
    win(8), win(6), win(7);
    EXPECT_EQ(IdsOf(InPlayOrder(songs)), (Ids{6, 8, 1, 3, 4, 2, 7, 5}));
}

TEST_F(Suggestions, TheListShowsTheVersionThatSuitsThePlayer) {
    const auto listFor = [this](PlayerSegmentLevel player, bool isOneCard) {
        Do("feature", {"MultiDifficultyConfig", isOneCard ? "{'enabled': true}" : "{'enabled': false}"});
        engine::ThePreferences().SetInt("tutorial_player_segment", static_cast<int>(player));
        Install(4, [](ConfigSongDataItem& song) {
            song.songDifficulty = static_cast<SongDifficulty>(song.id == 2 ? 5 : song.id);
            if (song.id == 3) song.SetSubSongIDs({"1", "2"});
        });
        SegmentSongListApplier::ApplySegmentToSongList(*table);
        return IdsOf(table->records);
    };
    Do("feature", {"SegmentAfterTutorial", "{'enabled': true}"});
    using enum PlayerSegmentLevel;
    EXPECT_EQ(listFor(Hardcore, false), (Ids{1, 2, 4}));
    EXPECT_EQ(listFor(Casual, false), (Ids{2, 1, 4}));
    EXPECT_EQ(listFor(Hardcore, true), (Ids{3, 4})) << "its card has them all";
    EXPECT_EQ(listFor(Casual, true), (Ids{3, 4}));
}

TEST_F(Suggestions, OnlyWhoStaysBelowBothTriggersIsHardcore) {
    Do("feature", {"SegmentAfterTutorial",
                   "{'enabled': true, 'config': {'fail_time_trigger': 2, 'missing_percent_trigger': 10}}"});
    EXPECT_EQ(SegmentCriteria::Evaluate({1, 9}), PlayerSegmentLevel::Hardcore);
    EXPECT_EQ(SegmentCriteria::Evaluate({2, 0}), PlayerSegmentLevel::Casual);
    EXPECT_EQ(SegmentCriteria::Evaluate({0, 10}), PlayerSegmentLevel::Casual);
}
