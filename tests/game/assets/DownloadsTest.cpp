// Files that are fetched once, and a song's two files ahead of its play.
#include "AssetRun.h"
#include "game/assets/bundles/AssetBundle.h"
#include "game/assets/downloads/AssetDownloader.h"
#include "game/assets/downloads/DownloadFileUtil.h"
#include "game/assets/downloads/PreDownloadSongManager.h"
#include "game/assets/downloads/ResourceLoaderManager.h"
#include "game/assets/files/FileUtilities.h"

using namespace game;

namespace {

struct KeptDownloads : AssetRun {
    KeptDownloads() {
        server.files = {{"sheet.txt", "one"},
                        {"styles.z", BundleFormat::Pack({{"words", "text", "Good night"}})},
                        {"notes.mid", "notes"},
                        {"tune.mp3", "sound"}};
    }
    std::string Ask(int version) {
        return Await(AssetDownloader::DownloadAndCacheAsset("https://files.test/sheet.txt", version, 5)).body;
    }
    static std::shared_ptr<ConfigSongDataItem> Song() {
        const auto song = std::make_shared<ConfigSongDataItem>();
        song->id = 7;
        song->urlNoteData = "https://files.test/notes.mid";
        song->urlAudioFile = "https://files.test/tune.mp3";
        return song;
    }
    engine::LogCapture log;
};

}  // namespace

TEST_F(KeptDownloads, AreFetchedAnewOnlyForAnotherVersion) {
    EXPECT_EQ(Ask(1), "one");
    NextRun();
    server.files["sheet.txt"] = "two";
    EXPECT_EQ(Ask(1), "one");
    EXPECT_EQ(server.asked["sheet.txt"], 1);
    EXPECT_EQ(Ask(2), "two");
    AssetDownloader::DeleteCachedAsset("https://files.test/sheet.txt", 1);  // that is gone already
    EXPECT_EQ(Ask(2), "two");
    EXPECT_EQ(server.asked["sheet.txt"], 2);
    AssetDownloader::DeleteCachedAsset("https://files.test/sheet.txt", 2);
    server.files.clear();
    const auto missing = Await(AssetDownloader::DownloadAndCacheAsset("https://files.test/sheet.txt", 2, 5));
    EXPECT_FALSE(missing.error.empty());
}

TEST_F(KeptDownloads, ABundleIsKeptOnlyIfItIsOne) {
    const auto ask = [&](const std::string& name) {
        return Await(AssetDownloader::DownloadAndCacheAssetBundle("https://files.test/" + name, 1, 5));
    };
    ASSERT_TRUE(ask("styles.z").bundle);
    EXPECT_EQ(*ask("styles.z").bundle->FileOf("words"), "Good night");
    EXPECT_EQ(server.asked["styles.z"], 1);
    EXPECT_EQ(ask("sheet.txt").error, "it is not an AssetBundle");
    ask("sheet.txt");
    EXPECT_EQ(server.asked["sheet.txt"], 2);
}

TEST_F(KeptDownloads, AreGivenUpWhenNothingArrives) {
    server.isSlow = true;
    EXPECT_EQ(Await(AssetDownloader::DownloadAsset("https://files.test/sheet.txt", 0.5f)).error, "Request timed out");
}

TEST_F(KeptDownloads, SoundsAndBundlesAreForgottenFirst) {
    for (const char* name : {"tune.mp3", "sheet.txt"}) {
        Await(DownloadFileUtil::OnDownloadFile({.url = std::string("https://files.test/") + name}));
    }
    ResourceLoaderManager::FreeAudioAndAssetBundle();
    EXPECT_FALSE(DownloadFileUtil::GetWWW("https://files.test/tune.mp3"));
    EXPECT_TRUE(DownloadFileUtil::GetWWW("https://files.test/sheet.txt"));
}

TEST_F(KeptDownloads, ASongIsDoneWithBothOfItsFiles) {
    PreDownloadSongManager& songs = PreDownloadSongManager::Instance();
    const auto song = Song();
    server.isSlow = true;
    const engine::Task<> first = songs.DownloadSong(song), second = songs.DownloadSong(song);
    EXPECT_TRUE(songs.IsDownloading(song->GetCorrectSongId()));
    server.isSlow = false;
    server.Answer();
    Await(engine::WhenAll(std::vector{first, second}));
    EXPECT_EQ(songs.CheckSongState(*song), PreDownloadState::DONE);
    EXPECT_EQ(server.asked["tune.mp3"], 1);
    NextRun();
    EXPECT_EQ(PreDownloadSongManager::Instance().CheckSongState(*song), PreDownloadState::DONE);
    EXPECT_EQ(FileUtilities::LoadFile(song->GetAudioFileName()), "sound");

    server.files.erase("notes.mid");
    FileUtilities::DeleteFile(song->GetNoteDataName());
    NextRun();
    EXPECT_EQ(PreDownloadSongManager::Instance().CheckSongState(*song), PreDownloadState::DOWNLOADED_SONG);
    Await(PreDownloadSongManager::Instance().DownloadSong(song));
    EXPECT_EQ(PreDownloadSongManager::Instance().CheckSongState(*song), PreDownloadState::EMPTY);
}

TEST_F(KeptDownloads, OfTwoChartsTheSecondIsFetched) {
    const auto song = Song();
    song->musicaliztionMidi = "https://files.test/other.mid";
    server.files["other.mid"] = "other notes";
    Await(PreDownloadSongManager::Instance().DownloadSong(song));
    EXPECT_EQ(FileUtilities::LoadFile(song->GetNoteDataName()), "other notes");
}
