// The options that the library was built with: its types depend on them.
#define CPPHTTPLIB_OPENSSL_SUPPORT
#define CPPHTTPLIB_ZLIB_SUPPORT
#define CPPHTTPLIB_BROTLI_SUPPORT
#include <httplib.h>

#include <thread>

#include "SongRun.h"
#include "engine/files/Preferences.h"
#include "engine/files/Resources.h"
#include "engine/files/Settings.h"
#include "engine/host/Device.h"
#include "game/config/ConfigManager.h"
#include "game/config/app/GameInfo.h"
#include "game/config/remote/FireBaseConfigManager.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/kit/Singleton.h"
#include "game/kit/bus/MessageBus.h"
#include "game/songs/files/Downloader.h"
#include "game/songs/loading/SongManager.h"
#include "game/songs/loading/SongMetadataManager.h"
#include "game/songs/loading/TheNewSongListManager.h"
#include "game/songs/packs/ConfigSongPack.h"
#include "game/songs/table/ConfigSongData.h"
#include "game/tutorial/SkipTutorial.h"

using namespace game;

namespace {

// The built-in sheets know songs 1 to 6; whatever the server says decides about the rest.
struct SongLoading : SongRun {
    SongLoading() {
        Write("main_song_list/main.tsv", "ID\tLevelUnlock\n1\t0\n2\t5\n");
        Write("song-metadata.tsv", Metadata(6));
        Write("albums.tsv", "header\n");
        engine::TheResources().AddRoot(folder + "/resources");
        server.Get("/(list|CurrencyServiceSave)", [this](const httplib::Request& request, httplib::Response& response) {
            ++requests;
            asked = request.get_header_value("If-Modified-Since");
            response.status = status;
            response.set_header("Last-Modified", "Fri, 18 Dec 2026 10:51:41 GMT");
            if (status == 200) response.set_content(body, "text/plain");
            while (isSilent) std::this_thread::sleep_for(std::chrono::milliseconds(1));
        });
        server.Get("/songs", [this](const httplib::Request&, httplib::Response& response) {
            response.set_content(metadata, "text/plain");
        });
        server.set_keep_alive_max_count(1);
        port = server.bind_to_any_port("127.0.0.1");
        thread = std::thread([this] { server.listen_after_bind(); });
        Remote().songlist_ota_url = Url("/list");
    }
    ~SongLoading() override { Stop(); }
    void Stop() {
        isSilent = false;
        server.stop();
        if (thread.joinable()) thread.join();
    }

    static GameConfigFirebase& Remote() { return ConfigManager::Instance().GameConfigsFrb(); }
    std::string Url(const std::string& path) const { return "http://127.0.0.1:" + std::to_string(port) + path; }
    void Write(const std::string& name, const std::string& text) const {
        const std::filesystem::path file = folder + "/resources/" + name;
        std::filesystem::create_directories(file.parent_path());
        std::ofstream(file) << text;
    }
    static std::string Metadata(int songs, const std::string& difficulty = "Easy") {
        std::string sheet = "ID\tSongName\tlevelUnlock\tMidi\tMp3File\tDifficulty\tNoteTimeUnit\n";
        for (int i = 1; i <= songs; ++i) {
            sheet += std::to_string(i) + "\tSong\t\tu.mid\tu.ogg\t" + (i == 3 ? difficulty : "Easy") + "\t\n";
        }
        return sheet;
    }
    std::vector<int> Load() {
        const engine::Task<bool> first = SongManager::LoadMainSongList(), second = SongManager::LoadMainSongList();
        EXPECT_TRUE(Wait(first));
        EXPECT_TRUE(second.Done()) << "everyone who asks is answered";
        return IdsOf(ConfigManager::Instance().configSongData()->records);
    }

    httplib::Server server;
    std::thread thread;
    int port = 0;
    std::atomic<int> requests = 0, status = 200;
    std::atomic<bool> isSilent = false;  // it takes requests and never answers
    std::string body = "ID\tLevelUnlock\n4\t-1\n3\t2\n99\t0\n", asked, metadata;
};

TEST_F(SongLoading, TakesTheBestSheetThereIs) {
    const std::vector<int> builtIn{1, 2}, remote{4, 3};
    status = 500;
    EXPECT_EQ(Load(), builtIn);
    EXPECT_TRUE(Noted("load_songlist_fallback"));
    status = 200;
    EXPECT_EQ(Load(), remote);
    EXPECT_EQ(ConfigManager::Instance().configSongData()->GetSongDataItemById(3)->levelUnlock, 2);
    EXPECT_EQ(asked, "") << "nothing was kept before";

    status = 304;
    EXPECT_EQ(Load(), remote);
    EXPECT_EQ(asked, "Fri, 18 Dec 2026 10:51:41 GMT");
    status = 500;
    EXPECT_EQ(Load(), remote);
    status = 200;
    for (const char* garbage : {"", "<html>", "ID\tLevelUnlock\n0\t1\n", "ID\tLevelUnlock\nx\t1\n"}) {
        body = garbage;
        EXPECT_EQ(Load(), remote) << garbage;
    }
    EXPECT_EQ(requests, 8);

    isSilent = true;
    const engine::Task<bool> waiting = SongManager::LoadMainSongList();
    Until([&] { return requests == 9; });
    seconds += 10;
    EXPECT_TRUE(Wait(waiting));
    EXPECT_EQ(IdsOf(ConfigManager::Instance().configSongData()->records), remote);
    Stop();
    EXPECT_EQ(Load(), remote);

    Remote().songlist_ota_url = Url("/elsewhere");
    EXPECT_EQ(Load(), remote) << "the last good list, whatever its address";
    EXPECT_EQ(engine::ThePreferences().Text("main_song_list_pref_key"), Url("/list"));
}

TEST_F(SongLoading, AListThatComesLateServesTheNextTime) {
    const std::vector<int> kept = Load();
    body = "ID\tLevelUnlock\n5\t0\n";
    isSilent = true;
    const engine::Task<bool> waiting = SongManager::LoadMainSongList();
    Until([&] { return requests == 2; });
    seconds += 5;  // of the ten that its request has
    EXPECT_TRUE(Wait(waiting));
    EXPECT_EQ(IdsOf(ConfigManager::Instance().configSongData()->records), kept);
    isSilent = false;
    status = 500;
    Until([&] { return Load() != kept; });
    EXPECT_EQ(Load(), std::vector{5});
}

TEST_F(SongLoading, AsksNobodyWhenTheBuiltInListWillDo) {
    TheSkipTutorial().isSkipped = false;
    Wait(SongManager::LoadMainSongList());
    EXPECT_EQ(IdsOf(ConfigManager::Instance().configSongData()->records), (Ids{1, 2})) << "a new player";
    Singleton::GameInfo().MainSongListUrl = Url("/list");
    EXPECT_EQ(Load(), (Ids{1, 2})) << "the address it was taken from";
    EXPECT_EQ(requests, 0);

    engine::ThePreferences().SetText("main_song_list_pref_key", Url("/earlier"));
    EXPECT_EQ(Load(), (Ids{4, 3})) << "back to that address";
    EXPECT_EQ(Load(), (Ids{1, 2}));
    EXPECT_EQ(requests, 1);
}

TEST_F(SongLoading, TestersListsAreNotKept) {
    engine::TheSettings().Set("songs.test_list_url", Url("/list"));
    engine::ThePreferences().SetInt("gm_tool_use_test_song_list", 1);
    Remote().songlist_ota_url = Url("/elsewhere");
    EXPECT_EQ(Load(), (Ids{4, 3}));
    EXPECT_FALSE(engine::TheDataFolder().Has("Downloads/list"));
    EXPECT_EQ(engine::ThePreferences().Text("main_song_list_pref_key"), "");
}

TEST_F(SongLoading, ADevelopersListTakesTheirPlaceWhileItIsOn) {
    Remote().songlist_ota_url = Url("/elsewhere");
    TheNewSongListManager::SetCustomSongListURL(Url("/list"));
    EXPECT_EQ(Load(), (Ids{1, 2}));
    TheNewSongListManager::SetUseCustomSongListURL(true);
    EXPECT_EQ(Load(), (Ids{4, 3}));
    TheNewSongListManager::SetUseCustomSongListURL(false);
    EXPECT_EQ(Load(), (Ids{1, 2}));
}

TEST_F(SongLoading, AlbumsAreFetchedOnceAndOnlyGoodOnesCount) {
    const auto albums = [] { return ConfigManager::Instance().configSongPack->count(); };
    EXPECT_TRUE(Wait(SongManager::LoadAlbum()));
    EXPECT_EQ(albums(), 0);
    Remote().album_ota_url = Url("/list");
    EXPECT_FALSE(Wait(SongManager::LoadAlbum()));
    EXPECT_TRUE(log.Has("[AlbumManager] Parse ConfigSongPack failed"));
    body = "header\n7\t1" + std::string(17, '\t');
    for (int i = 0; i < 2; ++i) EXPECT_TRUE(Wait(SongManager::LoadAlbum()));
    EXPECT_EQ(albums(), 1);
    EXPECT_EQ(requests, 2);
    engine::TheDataFolder().Write("Downloads/list", "header\ndamaged");
    EXPECT_TRUE(Wait(SongManager::LoadAlbum()));
    EXPECT_EQ(requests, 3);
}

TEST_F(SongLoading, ASheetThatIsCalledLikeASaveTakesNoSavesPlace) {
    engine::TheDataFolder().Write("CurrencyServiceSave", "500 coins");
    Remote().songlist_ota_url = Remote().album_ota_url = Url("/CurrencyServiceSave");
    EXPECT_EQ(Load(), (Ids{4, 3}));
    body = "header\n7\t1" + std::string(17, '\t');
    EXPECT_TRUE(Wait(SongManager::LoadAlbum()));
    EXPECT_EQ(engine::TheDataFolder().Read("CurrencyServiceSave"), "500 coins");
}

// As the settings that the game comes with say; only the sheets are this test's own.
TEST_F(SongLoading, FollowsRemoteConfigurationToTheSheets) {
    engine::TheSettings().Set("web.hosts.sheets.noctavia.example", folder + "/resources");
    MessageBus::Instance().Initialize();
    FireBaseConfigManager::Instance().InitializeFirebase();
    Singleton::GameInfo().MainSongListUrl = "https://sheets.noctavia.example/older.tsv";
    const std::string url = "https://sheets.noctavia.example/main_song_list/main.tsv";
    Until([&] { return Remote().songlist_ota_url == url; });
    Write("main_song_list/main.tsv", "ID\tLevelUnlock\n5\t0\n");
    EXPECT_EQ(Load(), std::vector{5});
    EXPECT_EQ(engine::ThePreferences().Text("GM_SONG_CONFIG"), url);
}

TEST_F(SongLoading, ChecksWhatItIsSentAboutSongs) {
    const auto load = [this] { return Wait(SongMetadataManager::LoadSongMetadata())->count(); };
    Remote().song_metadata_ota_url = Url("/songs");
    metadata = Metadata(4);
    EXPECT_EQ(load(), 6) << "too few songs";
    metadata = Metadata(8, "");
    EXPECT_EQ(load(), 6) << "a song without difficulty";
    EXPECT_TRUE(Noted("reason=Invalid song data: Song difficulty cannot be empty. song_id=3"));
    metadata = Metadata(8);
    EXPECT_EQ(load(), 8);
    metadata = "oops";
    EXPECT_EQ(load(), 8) << "the one that was kept";
    metadata = Metadata(9);
    EXPECT_EQ(Wait(SongMetadataManager::LoadSongMetadata({77}))->count(), 6) << "none of the listed songs";
    metadata = "oops";
    EXPECT_EQ(load(), 8) << "and it was not kept";
    engine::TheDevice().network = engine::Network::None;
    EXPECT_EQ(load(), 8) << "in a tunnel, too";
}

TEST_F(SongLoading, FetchesFilesOnceAndTwoAtATime) {
    int running = 0, most = 0, fetched = 0;
    std::mutex lock;
    server.Get("/file.*", [&](const httplib::Request& request, httplib::Response& response) {
        {
            const std::scoped_lock now(lock);
            ++fetched;
            most = std::max(most, ++running);
        }
        const auto hasCompany = [&] {
            const std::scoped_lock now(lock);
            return most >= 2;
        };
        Await(hasCompany, [] {});
        std::this_thread::sleep_for(std::chrono::milliseconds(30));
        if (request.path == "/file-bad") response.status = 404;
        else response.set_content("video", "video/mp4");
        const std::scoped_lock now(lock);
        --running;
    });
    Downloader& downloader = Downloader::Instance();
    int completed = 0, failed = 0;
    const DownloadCallbacks count{.onComplete = [&] { ++completed; }, .onError = [&](const std::string&) { ++failed; }};
    const auto waitFor = [&](int ends) {
        while (completed + failed < ends) {
            Frames();
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
    };
    for (const char* name : {"1", "2", "1", "3", "-bad"}) {
        downloader.DownloadFile(Url(std::string("/file") + name), std::string("videos/") + name, count);
    }
    waitFor(5);
    EXPECT_EQ(completed, 4);
    EXPECT_EQ(failed, 1);
    EXPECT_EQ(fetched, 4);
    EXPECT_EQ(most, 2);
    EXPECT_EQ(engine::TheDataFolder().Files("videos"), (std::vector<std::string>{"videos/1", "videos/2", "videos/3"}));

    downloader.DownloadFile("never asked", "videos/1", count);
    EXPECT_EQ(completed, 5);
    Stop();
}

TEST_F(SongLoading, WhoWaitsForACancelledFileFetchesItAnew) {
    Downloader& downloader = Downloader::Instance();
    std::vector<std::string> ends;
    const auto fetch = [&](const std::string& who, const std::string& file) {
        downloader.DownloadFile(Url("/list"), file,
                                {.onComplete = [&, who] { ends.push_back(who + " has it"); },
                                 .onError = [&, who](const std::string&) { ends.push_back(who + " failed"); },
                                 .onProgress = [](float) { throw std::runtime_error("a listener's fault"); }});
    };
    isSilent = true;
    fetch("first", "video");
    fetch("second", "video");
    Until([&] { return requests == 1; });
    downloader.CancelDownload(Url("/list"));
    Until([&] { return requests == 2; });
    EXPECT_FALSE(engine::TheDataFolder().Has("video"));
    isSilent = false;
    fetch("third", "video/below");  // no folder can be made there
    Until([&] { return ends.size() == 3; });
    EXPECT_EQ(ends, (std::vector<std::string>{"first failed", "second has it", "third failed"}));
    EXPECT_EQ(engine::TheDataFolder().Read("video"), body);
}

}  // namespace
