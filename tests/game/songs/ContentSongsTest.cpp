#include "SongRun.h"
#include "game/config/tables/ConfigArtistDiscovery.h"
#include "game/content/SongData.h"
#include "game/songs/rows/ContentSongs.h"
#include "game/songs/zrm/KwdConfig.h"
#include "game/songs/zrm/ZrmHelper.h"
#include "game/ui/LocalizationData.h"

using namespace game;

namespace {

struct ContentSongs : SongRun {
    ContentSongs() {
        Do("config", {"{'genreConfig': {'genreInfos': [{'genre': 'pop', 'songCover': 'wide', 'iconPath': 'square'}]},"
                      "'KwdConfig': {'enable': true, 'songLengthToDisplay': 'Short'}}"});
        engine::ReadJson(data, R"({"id": "moon", "name": "Moon", "length": "Full", "genres": ["Pop"],
            "artists": [{"id": "b", "name": "Bo"}, {"id": "a", "name": "Al"}],
            "song_params": [{"key": "id", "value": "0"}, null, {"key": "name", "value": "Other"},
                            {"key": "singer", "value": ""}, {"key": "level", "value": "-1"}]})");
    }
    SongData data;
};

TEST_F(ContentSongs, ANewOneGetsArtistsCoverAndLength) {
    const auto artists = ConfigManager::Instance().configArtistDiscovery = std::make_shared<ConfigArtistDiscovery>();
    ASSERT_TRUE(artists->AppendConfigFromData("header\n7\tAl\t1\t\ta\t\n8\tCy\t2\t\tc\t\n9\tBo\t3\t\tb\t\n"));
    const SongPtr song = ConvertFromZrmData(data);
    EXPECT_EQ(song->GetCorrectSongId(), "moon");
    EXPECT_EQ(song->songName, "Moon");
    EXPECT_EQ(song->singerName, "Original By Bo, Al");
    EXPECT_EQ(song->artistId, "7,9");
    EXPECT_EQ(song->levelUnlock, -1);
    EXPECT_EQ(song->squareCover, "square");
    EXPECT_EQ(ConvertFromZrmDataForGenre(data, "rock")->artistId, "");

    data.length = "Short";
    LocalizationData::SetLanguage("German");
    ZrmHelper::Instance().UseKwd = true;
    EXPECT_EQ(ConvertFromZrmData(data)->songName, "Moon (Kurzversion)");
    EXPECT_EQ(ConvertFromZrmData(data)->squareCover, "") << "the service has a picture for it";
}

TEST_F(ContentSongs, OneOfTheMainTableIsThatVerySong) {
    const SongList songs = Install(2);
    data.song_params[0]->value = "2";
    EXPECT_EQ(ConvertFromZrmData(data), songs[1]);
    EXPECT_EQ(songs[1]->genre, "Pop");
    EXPECT_EQ(songs[1]->songName, "");
}

TEST_F(ContentSongs, TestsGoBeforeRemoteConfiguration) {
    EXPECT_FALSE(ABDecadeTutorial::GetCurrent().enabled);
    Do("abtest", {"AB_TUTORIAL_DECADE", "0", R"({"url": "u", "urlVersion": 3})"});
    EXPECT_TRUE(ABDecadeTutorial::GetCurrent().enabled);
    EXPECT_EQ(ABDecadeTutorial::GetCurrent().urlVersion, 3);
    Do("abtest", {"AB_KWD2", "1", R"({"limitRecentID": 2})"});
    EXPECT_EQ(KwdConfig::GetCurrentConfig().limitRecentID, 2);
    Do("abtest", {"AB_KWD", "0", R"({"limitRecentID": 1})"});
    EXPECT_EQ(KwdConfig::GetCurrentConfig().limitRecentID, 2) << "settled for the run";
}

}  // namespace
