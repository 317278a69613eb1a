// The game's front to the content service, against the built-in one.
#include "game/songs/zrm/ZrmHelper.h"

#include "../player/PlayerRun.h"
#include "engine/host/Device.h"
#include "engine/web/Web.h"
#include "game/content/ZrmSDK.h"

using namespace game;

namespace {

// The constructor starts the client, so a test finds it running; after NextRun a test has to call
// Start again itself.
struct ContentFront : PlayerRun {
    static ZrmHelper& Helper() { return ZrmHelper::Instance(); }
    ContentFront() { Start(); }
    void Start() {
        Helper().StartClient();
        Settle();
    }
    // One quiet moment is not enough, since an answer or a delay may set off another request.
    // Forty idle frames of 0.25 let ten game seconds pass, and before each of them the work under
    // way is run to its end.
    void Settle() {
        for (int step = 0; step < 40; ++step) {
            while (engine::Errand::UnderWay()) Frames(1, 0.001);
            Frames(1, 0.25);
        }
    }
    // The list is replaced by each answer while the keywords pile up, so their number shows how
    // many searches reported back.
    ZrmHelper::OnSearchSuccessDelegate Keep() {
        return [this](const SongList& songs, int, const std::string&, const std::string& keyword) {
            found = songs;
            keywords.push_back(keyword);
        };
    }
    // Of two songs the service knows only the first.
    static void TwoSongs() {
        const SongList songs = Catalogue(2);
        songs[0]->zrmID = "song-0001";
        ConfigManager::Instance().configSongData()->SetData(songs);
    }
    static bool Has(int id) { return ConfigManager::Instance().configSongData()->GetSongDataItemById(id) != nullptr; }

    SongList found;
    std::vector<std::string> keywords;
    engine::LogCapture log;
};

TEST_F(ContentFront, OfSearchesThatWaitOnlyTheLastIsSent) {
    for (const char* keyword : {"j", "jo", "joy"}) Helper().SearchSong(keyword, "", {}, Keep());
    Settle();
    EXPECT_EQ(keywords, std::vector<std::string>{"joy"});
    EXPECT_FALSE(found.empty());
}

TEST_F(ContentFront, AHarderVersionIsNoSongOfItsOwn) {
    const SongList songs = Catalogue(3);
    // The first song becomes a version of the second, so it must be left out although its id is
    // asked for.
    songs[0]->ParentSong = songs[1];
    Helper().GetSongsByIds({"song-0001", "song-0002", "song-0003"}, {}, Keep(), 10);
    Settle();
    EXPECT_EQ(found, (SongList{songs[1], songs[2]}));
}

TEST_F(ContentFront, RemovesOnlyWhatAnAnswerDisproves) {
    TwoSongs();
    // A failed answer proves nothing about a song: both stay, and the filter must still come to
    // its end.
    engine::TheWeb().faults.Set("/v4/", "500");
    Helper().FilterMainSongList();
    Settle();
    EXPECT_TRUE(Helper().FilterFinished);
    EXPECT_TRUE(Has(1) && Has(2));

    NextRun();
    Start();
    TwoSongs();
    Helper().FilterMainSongList();
    Settle();
    EXPECT_TRUE(Has(1));
    EXPECT_FALSE(Has(2));
}

TEST_F(ContentFront, AGenreOnceSeenIsThereWithoutANetwork) {
    Catalogue(0);
    Helper().SearchByGenre("classical", "", {}, Keep());
    Settle();
    const std::size_t count = found.size();
    EXPECT_GT(count, 0u);
    Helper().SaveCacheSearch();

    NextRun();
    engine::TheDevice().network = engine::Network::None;
    Catalogue(0);
    Start();
    found.clear();
    Helper().SearchByGenre("classical", "", {}, Keep());
    // There is no Settle before this check, so the cached answer has to arrive within the call
    // itself.
    EXPECT_EQ(found.size(), count);
}

}  // namespace
