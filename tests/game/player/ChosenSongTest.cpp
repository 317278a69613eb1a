// What follows when a song is set to play.
// The options that the library was built with: its types depend on them.
#define CPPHTTPLIB_OPENSSL_SUPPORT
#define CPPHTTPLIB_ZLIB_SUPPORT
#define CPPHTTPLIB_BROTLI_SUPPORT
#include <httplib.h>

#include "PlayerRun.h"
#include "engine/files/Preferences.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/home/older/MergeSceneUGUI.h"
#include "game/kit/composition/ScenesRootLifetimeScope.h"
#include "game/player/level/IPlayerLevelService.h"
#include "game/songlists/daily/ISongOfTheDay.h"
#include "game/songs/zrm/ZrmHelper.h"

using namespace game;

namespace {

using ChosenSong = PlayerRun;

TEST_F(ChosenSong, FirstPlaysAreCountedOnce) {
    const auto song = std::make_shared<ConfigSongDataItem>();
    song->id = 3;
    song->artistId = "bach";
    song->fakePackid = 7;
    GlobalService& session = GlobalService::Instance();
    // Choosing the song twice counts as one first play for the artist, the album and the list. The
    // theme's name is stored without its spaces and in capitals.
    for (int i = 0; i < 2; ++i) session.SetSongToPlay(song, " neon ", GAME_PLAY_MODE::NORMAL, "home");
    EXPECT_EQ(session.actionPhaseThemes, "NEON");
    EXPECT_EQ(session.CurrentSongPlayType, "home");
    EXPECT_EQ(Service().NumPlayedByArtist("bach"), 1);
    EXPECT_EQ(Service().NumPlayedByAlbum(7), 1);
    EXPECT_EQ(Player().listSongPlayed.size(), 1u);
    session.SetSongToPlay(song, "DEFAULT", GAME_PLAY_MODE::LAVA_QUEST, "");
    EXPECT_EQ(session.CurrentSongPlayType, "home");
    // These 130 and the song above make 131 entries, and ListSongPlayed gives out 120 of them,
    // with the one added last, 139, near the front.
    for (int i = 10; i < 140; ++i) Player().listSongPlayed.push_back({i, "", i});
    EXPECT_EQ(Player().ListSongPlayed().size(), 120u);
    EXPECT_EQ(Player().ListSongPlayed()[1].songID, 139);
}

TEST_F(ChosenSong, PlacesOfSongsAreNamed) {
    GlobalService& session = GlobalService::Instance();
    EXPECT_EQ(session.GetDetailSongLoc(5, ""), "");
    EXPECT_EQ(session.GetDetailSongLoc(5, "album"), "album.5");
    ConfigManager::Instance().SetCurrentSceneType(MergeSceneType::DISCOVERY);
    // Each part is written as its number in brackets and its name in small letters with
    // underscores, from the outer place down to the song's own position: Top Hits at 2 becomes
    // (2)top_hits.
    session.SetDiscoverySubLoc({"Top Hits", 2}, "Pop Rock", 1);
    session.discoverySeeAllClicked = true;
    session.AddSuggestionItem("abc", 3);
    EXPECT_EQ(session.GetDetailSongLoc(5, ""), "discovery.(2)top_hits.(0)see_all.(1)pop_rock.(3)abc.5");
    // Without the sub-category the item suggested in it falls away too, though it was not removed.
    session.subCatName.clear();
    EXPECT_EQ(session.GetDetailSongLoc(5, ""), "discovery.(2)top_hits.(0)see_all.5");

    engine::Create("Tabs").Add<MergeSceneUGUI>().currenTab = MergeSceneType::HOME;
    session.isInRewardScreen = true;
    Choose(Catalogue(1)[0]);
    EXPECT_EQ(session.GetDetailSongLoc(5, ""), "home.5") << "a reward was played from there";
    session.SetInGamePlay(true);
    EXPECT_EQ(session.GetDetailSongLoc(5, ""), "endless.5");
}

TEST_F(ChosenSong, LaterWordsOnTheThemeWin) {
    const SongPtr song = Catalogue(1)[0];
    const auto theme = [&](const char* asked) {
        Global().SetSongToPlay(song, asked, GAME_PLAY_MODE::NORMAL, "");
        return Global().actionPhaseThemes;
    };
    // What is set here stays set, so each step below also shows its rank: a seasonal theme
    // replaces just the default one, the stored override goes before the theme asked for, and a
    // theme forced for this song goes before both.
    Do("feature",
       {"SeasonalUIConfig", "{'enabled': true, 'config': {'EnableDefaultTheme': true, 'SeasonalThemeID': 'snow'}}"});
    EXPECT_NE(theme("Default"), "SNOW") << "not in the tutorial";
    Service().SetTutorialDone(true);
    EXPECT_EQ(theme("Default"), "SNOW");
    EXPECT_EQ(theme("neon"), "NEON");
    engine::ThePreferences().SetText("PREF_OVERRIDE_THEME", "grid");
    EXPECT_EQ(theme("neon"), "GRID");
    Do("feature", {"ForcedTheme", "{'enabled': true, 'config': {'ForcedSongs': {'1': ' lava '}}}"});
    EXPECT_EQ(theme("neon"), "LAVA");
}

TEST_F(ChosenSong, PlayedSongsGoToTheEndOfThePopularOnes) {
    const SongList songs = Catalogue(4);
    ConfigManager::Instance().configSongData()->positions = songs;
    Do("config",
       {"{'genreConfig': {'genreInfos': [{'genre': 'pop', 'order': '2'}, {'genre': 'rock', 'order': '1'}]}}"});
    songs[1]->genre = "Pop;Rock";
    Service().BuildCacheCategoryPosition();
    Service().ForceSave(true);
    Choose(songs[1]);
    Choose(songs[0]);
    // Songs 2 and 1 have moved to the end in the order they were chosen. Song 3 is played as a
    // trial of themes and keeps its place in front.
    Choose(songs[2], GAME_PLAY_MODE::TRIALTHEMES);
    EXPECT_EQ(IdsOf(Service().PopularPos), (std::vector{3, 4, 2, 1}));
    // Song 2 has two genres, but its play counts for one: rock, whose order of 1 comes before
    // pop's 2.
    EXPECT_EQ(Service().GetSortedGenrePlayed(), (std::vector<std::pair<std::string, int>>{{"rock", 1}}));

    // Pausing is the last that the old run hears, so the plays have to be stored by then for the
    // next run to find them.
    engine::TheWorld().SendPaused(true);
    NextRun();
    const SongList again = Catalogue(4);
    ConfigManager::Instance().configSongData()->positions = again;
    Service().BuildCacheCategoryPosition();
    EXPECT_EQ(IdsOf(Service().PopularPos), (std::vector{3, 4, 2, 1})) << "though no song was ended";
}

TEST_F(ChosenSong, FirstSongsComeFirstInEveryRun) {
    for (const bool knownByContent : {true, false}) {
        for (int run = 0; run < 2; ++run) {
            NextRun();
            Do("config", {"{'TutorialFlow': {'freeRecmd': true}}"});
            const SongList songs = Catalogue(4);
            // With known content the loop gets an empty list and changes nothing. Otherwise it
            // gets a copy of the pointers, which still clears the songs of the catalogue itself,
            // so they have to be found by their numbers.
            for (const SongPtr& song : knownByContent ? SongList() : songs) song->zrmID.clear();
            // The first run alone fills in the scores. The second has to come to the same order
            // from what ForceSave left.
            if (run == 0) {
                Service().Init();
                Service().InitNewData();
                for (const int id : {4, 2, 3}) Player().UpdateSongDataScore(id, 0, 1, 10, false, "");
            }
            Service().ArrangeSongBasedOnData();
            // The two songs scored first, 4 and 2, move to the front in that order. The rest
            // follow as in the catalogue, so 3 comes after 1 in spite of its score.
            EXPECT_EQ(IdsOf(ConfigManager::Instance().configSongData()->records), (std::vector{4, 2, 1, 3}));
            EXPECT_EQ(songs[3]->levelUnlock, 1);
            Service().ForceSave(true);
        }
    }
}

TEST_F(ChosenSong, AForcedTutorialIsNotDone) {
    Service().SetTutorialDone(true);
    // This call does not take back what is done; SetTutorialState below is what opens the tutorial
    // again.
    Service().SetTutorialDone(false);
    EXPECT_TRUE(Service().IsTutorialDone());
    for (const char* firstSongs : {"true", "false"}) {  // as remote configuration may change them later
        const std::string is = ": " + std::string(firstSongs);
        Do("config", {"{'TutorialFlow': {'freeRecmd'" + is + ", 'genreSelect'" + is + "}}"});
        EXPECT_TRUE(Service().IsTutorialDone()) << firstSongs;
    }
    Service().SetTutorialState(true);
    EXPECT_TRUE(!Service().IsTutorialDone() && Global().onBoardingStep);
    Service().SetTutorialState(false);
    EXPECT_TRUE(Service().IsTutorialDone() && Service().Tutorial2Step() == 2);
}

TEST_F(ChosenSong, StartsAndSecondsAreCounted) {
    const auto& told = Hear(MessageBusType::SongStartUpdated);
    for (const int count : {1, 1, 2}) GlobalService::SetCountSongStart(count);
    // With false the question itself counts a play of song 7, so asking twice gives 1 and 2; with
    // true it just tells the number.
    for (const int count : {1, 2}) EXPECT_EQ(Global().GetSongPlayedCount_ID(7, false), count);
    EXPECT_EQ(Global().GetSongPlayedCount_ID(7, true), 2);
    Global().SetInGamePlay(true);
    Frames(15, 1);
    EXPECT_EQ(told.size(), 2u);
    EXPECT_FALSE(engine::ThePreferences().Has("INC_TIME_IN_GAME"));
    Global().SetInGamePlay(false);
    Frames(1, 1);
    EXPECT_FLOAT_EQ(engine::ThePreferences().Float("INC_TIME_IN_GAME"), 17);
}

template <class Service>
struct Today : Service {
    std::optional<SongIds> GetSOTD() const override { return song; }
    // Looks at the number alone and leaves the second argument aside; without a song the answer is
    // false.
    bool IsSongOfTheDay(int id, std::string_view) const override { return song && song->first == id; }
    void SetSOTDPlayed() override { played = true; }
    bool IsPlayedToday() const override { return played; }
    engine::DateTime EndOfDay() const override { return {}; }
    int SOTDPosition() const override { return 5; }
    std::optional<SongIds> song;
    bool played = false;
};
struct LevelNine : IPlayerLevelService {
    int GetPlayerLevel() const override { return 9; }
    std::uint32_t GetCurrentExp() const override { return 0; }
    std::uint32_t GetAccumulatedExp() const override { return 0; }
    std::uint32_t GetAccumulatedExpForLevel(int) const override { return 0; }
    std::uint32_t GetNextLevelExpRequirement() const override { return 0; }
    std::uint32_t GetLevelExpRequirement(int) const override { return 0; }
    void ValidateData() override {}
    void AddExp(std::uint32_t) override {}
};
class Services : public ScenesRootLifetimeScope {
public:
    Today<ISOTDService> ofGame;
    Today<IDailySongChoiceService> ofPlayer;
    LevelNine level;
    DESCRIBED(Services)

private:
    // The registrations of the base come first, then these. The container works on the very
    // members of this object, so the test can read in played what the game did to them.
    void Configure(ContainerBuilder& builder) override {
        ScenesRootLifetimeScope::Configure(builder);
        builder.RegisterInstance<ISOTDService>(ofGame);
        builder.RegisterInstance<IDailySongChoiceService>(ofPlayer);
        builder.RegisterInstance<IPlayerLevelService>(level);
    }
};

TEST_F(ChosenSong, ThePlayersSongOfTheDayGoesBeforeTheGames) {
    const SongList songs = Catalogue(3);
    Player().SetLastSongPlayNewID(SongIds(1, "z1"));
    EXPECT_EQ(Global().sotdPosition(), 2);
    EXPECT_EQ(Global().CurrentSongPlay(), songs[0]);
    // Cleared, as the last song would otherwise stay the current one and the services would not be
    // asked.
    Global().SetCurrentSongPlay(nullptr);

    Services& services = engine::Create("Services").Add<Services>();
    services.ofGame.song = {2, "z2"};
    services.ofPlayer.song = {3, "z3"};
    // While the feature is off, the player's choice is passed over and the game's song, number 2,
    // counts.
    Do("feature", {"DailySongChoiceSOTDConfig", "{'enabled': false}"});
    EXPECT_EQ(Global().CurrentSongPlay(), songs[1]);
    Do("feature", {"DailySongChoiceSOTDConfig", "{'enabled': true}"});
    Global().SetSongToPlay(songs[2], "", GAME_PLAY_MODE::NORMAL, "home", "endless");
    EXPECT_FALSE(Global().IsSongOfTheDayPlayed());
    Choose(songs[2], GAME_PLAY_MODE::ONLINE);
    EXPECT_EQ(Global().CurrentSongPlayType, "song_of_the_day");
    EXPECT_TRUE(services.ofPlayer.played && !services.ofGame.played);
    // The game's own song is no longer the one of the day once the player's choice counts, so here
    // the mode gives the type.
    Choose(songs[1], GAME_PLAY_MODE::ONLINE);
    EXPECT_EQ(Global().CurrentSongPlayType, "battle_mode");
}

TEST_F(ChosenSong, AProfileThatWasReadAsksTheLevelServiceToo) {
    // The file says 2 and 12. As soon as the service is there its 9 replaces the level, while
    // LevelNew still comes from the file.
    engine::TheDataFolder().Write("ProfileService", R"({"level": 2, "levelNew": 12})");
    EXPECT_EQ(Player().Level(), 2);
    engine::Create("Services").Add<Services>();
    EXPECT_EQ(std::pair(Player().Level(), Player().LevelNew()), std::pair(9, 12));
}

// A service on this machine that recommends songs after the third start, by the two played last.
struct Recommended : PlayerRun {
    Recommended() {
        server.Get("/next", [this](const httplib::Request& request, httplib::Response& response) {
            // This runs on a thread of the server, while Answer changes status and body on the
            // test's, hence the lock.
            const std::lock_guard guard(lock);
            asked.push_back(request.get_param_value("after"));
            response.status = status;
            response.set_content(body, "application/json");
        });
        // Each connection ends after one request, so that stopping does not wait for an idle one.
        server.set_keep_alive_max_count(1);
        // Binding comes first: it picks a free port, which the address needs, and the thread then
        // listens on it.
        api = "http://127.0.0.1:" + std::to_string(server.bind_to_any_port("127.0.0.1")) + "/next?after=";
        thread = std::thread([this] { server.listen_after_bind(); });
        while (!server.is_running()) std::this_thread::yield();  // or it could not be stopped
    }
    ~Recommended() override {
        // In this order: listen_after_bind returns after stop, and a join before that would not
        // end. Without the join, destroying the running thread would end the program.
        server.stop();
        thread.join();
    }
    void Offer(const std::string& enable) const {
        Do("config", {"{'KwdConfig': {'enable': " + enable + ", 'recommendAPI': '" + api +
                      "', 'limitRecentID': 2, 'minSongStartForRecommend': 3}}"});
    }
    void Settle() {
        for (int step = 0; step < 8; ++step) {  // one request leads to the next
            // Answers come in real time, so frames run until no request is under way. They are a
            // thousandth of a second long, to let little time pass in the game.
            do Frames(1, 0.001);
            while (engine::Errand::UnderWay());
        }
    }
    void Play(const SongPtr& song) {
        Choose(song);
        AnalyticsHelper::LogSongTapStart(*song, "normal");
        Settle();
    }
    void Answer(int nextStatus, std::string nextBody) {
        const std::lock_guard guard(lock);
        status = nextStatus;
        body = std::move(nextBody);
    }

    const SongList songs = Catalogue(6);
    httplib::Server server;
    std::thread thread;
    std::mutex lock;
    // One name is not in the catalogue; it is left out and the others keep their order, which
    // gives 6 and 5.
    std::string api, body = R"({"success": true, "data": {"song_ids": ["song-0006", "unknown", "song-0005"]}})";
    int status = 200;
    std::vector<std::string> asked;
};

TEST_F(Recommended, AfterEnoughStartsByTheLatestSongs) {
    Offer("true");
    ZrmHelper::Instance().StartClient();
    // The third start is the first to ask, but a blank id is no use there, so the request names
    // the two songs before it, z1 and z2.
    songs[2]->zrmID = " ";
    // The & would end the parameter if it were sent as it is. It comes back whole from
    // get_param_value, so it has to be escaped on the way.
    songs[3]->zrmID = "a&b";
    Play(songs[0]);
    Play(songs[1]);
    EXPECT_TRUE(asked.empty());
    Play(songs[2]);
    EXPECT_EQ(IdsOf(Global().brevantRecommends), (std::vector{6, 5}));
    Play(songs[3]);
    // The tutorial is open again from here, so the next start asks for nothing and the list ends
    // at two requests.
    Service().SetTutorialState(true);
    Play(songs[0]);
    EXPECT_EQ(asked, (std::vector<std::string>{"z1,z2", "z2,a&b"}));
}

TEST_F(Recommended, NotWhereItIsSwitchedOff) {
    Offer("false");
    // Six starts are more than the three required, so the switch alone keeps the service from
    // being asked.
    for (const SongPtr& song : songs) Play(song);
    EXPECT_TRUE(asked.empty());
}

TEST_F(Recommended, NothingByABadAnswer) {
    // An error code with a good body, an empty body, no JSON, success without data, and data
    // without success.
    const std::pair<int, std::string> answers[] = {{500, body},
                                                   {200, ""},
                                                   {200, "<html>"},
                                                   {200, R"({"success": true})"},
                                                   {200, R"({"success": false, "data": {"song_ids": ["z6"]}})"}};
    for (const auto& [code, text] : answers) {
        Answer(code, text);
        // The list is filled first, so that an empty one afterwards shows that it was cleared and
        // not just left alone.
        Global().brevantRecommends = songs;
        Global().FetchBrevantRecommend(api, 2);
        Settle();
        EXPECT_TRUE(Global().brevantRecommends.empty()) << text;
    }
    EXPECT_EQ(asked.size(), std::size(answers));
}

}  // namespace
