// The player's own songs: numbered, kept, liked and improved.
#include "../TestRun.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/charts/imported/LocalSong.h"
#include "game/kit/bus/MessageBus.h"

using namespace game;

namespace {

// Counts in told the messages about changed songs and favorites. A test that wants to hear them
// after NextRun() calls Listen() again.
struct ImportedSongList : TestRun {
    ImportedSongList() { Listen(); }
    void Listen() {
        MessageBus::Instance().Initialize();
        for (const auto type : {MessageBusType::LocalSongDataChanged, MessageBusType::FavoriteChanged})
            MessageBus::Instance().Subscribe(type, {this, &ImportedSongList::OnTold});
    }
    void OnTold(const Message&) { told++; }
    // Runs three frames so that waiting messages can arrive, then hands out the count and sets it
    // back to zero, so that the next call starts afresh.
    int Told() {
        Frames(3);
        return std::exchange(told, 0);
    }
    int told = 0;
};

}  // namespace

TEST_F(ImportedSongList, NumbersAndKeepsSongs) {
    const auto first = LocalSong::AddLocalSong("file:///music/One more.time.mp3");
    const auto second = LocalSong::AddLocalSong("file:///music/Two.mp3");
    EXPECT_EQ(first->songName, "One more.time");
    // Ids count up from 100000, while the index is the place in the list, newest first: the second
    // song takes place 1 and the first is at 2.
    EXPECT_EQ(std::pair(first->id, first->index), std::pair(100000, 2));
    EXPECT_EQ(std::pair(second->id, second->index), std::pair(100001, 1));
    EXPECT_TRUE(LocalSong::LocalSongPackData().isExpanded);
    EXPECT_EQ(Told(), 2);
    EXPECT_EQ(LocalSong::AddLocalSong("file:///music/Two.mp3"), second);
    EXPECT_EQ(LocalSong::AddLocalSong(""), nullptr);
    EXPECT_EQ(Told(), 0);

    NextRun();
    Listen();
    auto& pack = LocalSong::LocalSongPackData();
    ASSERT_EQ(pack.songDataItems.size(), 2u);
    EXPECT_FALSE(pack.isExpanded);
    EXPECT_EQ(pack.songDataItems[0]->songName, "Two");
    EXPECT_EQ(pack.songDataItems[0]->index, 1);
    EXPECT_FALSE(LocalSong::IsExist("file:///music/two.mp3"));
    // Drops the older song, id 100000. The next id is 100002 all the same, so it does not follow
    // from the length of the list, which is 1 here.
    pack.songDataItems.pop_back();
    EXPECT_EQ(LocalSong::AddLocalSong("file:///music/Three.mp3")->id, 100002);
}

TEST_F(ImportedSongList, ANameFromOutsideIsOnlyAName) {
    EXPECT_EQ(LocalSong::AddLocalSong("file:///music/<size=9999>\nBig <3.mp3")->songName, "‹size=9999>Big <3");
    // The byte FC alone is not valid UTF-8, so the name gets U+FFFD in its place. The path has to
    // keep the raw byte through saving and loading, or the song would not be found in the next
    // run.
    const std::string latin = "file:///music/F\xFCr %41 Elise.mp3";  // as older disks have it
    EXPECT_EQ(LocalSong::AddLocalSong(latin)->songName, "F\uFFFDr %41 Elise");
    NextRun();
    Listen();
    EXPECT_TRUE(LocalSong::IsExist(latin)) << "it can be played again";
}

TEST_F(ImportedSongList, RemembersWhatPlayersLike) {
    LocalSong::SetFavorite(100000, true);
    LocalSong::SetFavorite(100000, true);
    LocalSong::SetFavorite(100001, false);
    EXPECT_EQ(Told(), 1);
    NextRun();
    EXPECT_TRUE(LocalSong::IsFavorite(100000));
    LocalSong::SetFavorite(100000, false);
    NextRun();
    EXPECT_FALSE(LocalSong::IsFavorite(100000));
}

TEST_F(ImportedSongList, OnlyBetterPlaysCount) {
    FileUtilities::SaveFile(R"({"songs":[{"id":7,"star":3,"crown":1,"score":50}]})", LocalSong::PLAYER_DATA_FILE_PATH);
    struct Case {
        int crown, star, score;
        bool watched, changes;
        std::array<int, 3> then;
    };
    // The record starts at crown 1, star 3, score 50. A score of 60 is taken without touching the
    // stars; crown 2 brings its own star count along, even though 1 is less than 3, and leaves the
    // score; the watched play lifts the stars from 1 to 2 but not the crown. Equal or lower values
    // change nothing and return false.
    for (const Case& play : {Case{0, 3, 40, false, false, {1, 3, 50}}, Case{0, 2, 60, false, true, {1, 3, 60}},
                             Case{2, 1, 10, false, true, {2, 1, 60}}, Case{0, 2, 10, true, true, {2, 2, 60}},
                             Case{2, 2, 60, true, false, {2, 2, 60}}}) {
        EXPECT_EQ(LocalSong::UpdateSongData(7, play.crown, play.star, play.score, play.watched), play.changes);
        const PlayerSongModel& record = *LocalSong::GetSongData(7);
        EXPECT_EQ((std::array{record.crown, record.star, record.score}), play.then);
    }
    EXPECT_FALSE(LocalSong::UpdateSongData(8, 1, 1, 1, true));
    NextRun();
    EXPECT_EQ(LocalSong::GetSongData(7)->score, 60);
}

TEST_F(ImportedSongList, UnreadableFilesAreKeptAside) {
    FileUtilities::SaveFile(R"({"songDataItems":[null,{"id":)", LocalSong::FILE_PATH);
    const engine::LogCapture quiet;
    EXPECT_TRUE(LocalSong::LocalSongPackData().songDataItems.empty());
    LocalSong::AddLocalSong("file:///One.mp3");
    NextRun();
    EXPECT_EQ(LocalSong::LocalSongPackData().songDataItems.size(), 1u);
    // Three files prove that the unreadable list was set aside before the new one was written;
    // overwriting it would leave two.
    EXPECT_EQ(std::distance(std::filesystem::directory_iterator(folder), {}), 3)
        << "the list, the old one, preferences";
}

TEST_F(ImportedSongList, TheFunnelIsLaidOnce) {
    LocalSong::Init();
    EXPECT_EQ(AnalyticsHelper::UploadLocalContent().size(), 6u);
    NextRun();
    LocalSong::Init();
    EXPECT_TRUE(AnalyticsHelper::UploadLocalContent().empty());
}
