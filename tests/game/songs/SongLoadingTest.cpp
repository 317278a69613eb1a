// As the library was built: its types depend on it.
#define CPPHTTPLIB_OPENSSL_SUPPORT
#define CPPHTTPLIB_ZLIB_SUPPORT
#define CPPHTTPLIB_BROTLI_SUPPORT
#include <httplib.h>

#include <thread>

#include "../TestRun.h"
#include "engine/files/Preferences.h"
#include "engine/files/Resources.h"
#include "engine/files/Settings.h"
#include "game/config/ConfigManager.h"
#include "game/config/remote/FireBaseConfigManager.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/kit/bus/MessageBus.h"
#include "game/songs/files/Downloader.h"
#include "game/songs/loading/SongManager.h"
#include "game/songs/loading/SongMetadataManager.h"
#include "game/songs/loading/TheNewSongListManager.h"
#include "game/songs/table/ConfigSongData.h"

using namespace game;

namespace {

// The built-in sheets know songs 1 to 6; whatever the server says decides about the rest.
struct SongLoading : TestRun {
    SongLoading() {
        Write("main_song_list/main.tsv", "ID\tLevelUnlock\n1\t0\n2\t5\n");
        Write("song-metadata.tsv", Metadata(6));
        Write("albums.tsv", "header\n");
        engine::TheResources().AddRoot(folder + "/resources");
        server.Get("/list", [this](const httplib::Request& request, httplib::Response& response) {
            ++requests;
            asked = request.get_header_value("If-Modified-Since");
            response.status = status;
            response.set_header("Last-Modified", "Fri, 18 Dec 2026 10:51:41 GMT");
            if (status == 200) response.set_content(body, "text/plain");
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
    template <class T>
    T Wait(engine::Task<T> task) {
        while (!task.Done()) {
            Frames();
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        return task.Result();
    }
    std::vector<int> Load() {
        const engine::Task<bool> first = SongManager::LoadMainSongList(), second = SongManager::LoadMainSongList();
        EXPECT_TRUE(Wait(first));
        EXPECT_TRUE(second.Done()) << "everyone who asks is answered";
        std::vector<int> ids;
        for (const SongPtr& song : ConfigManager::Instance().configSongData()->records) ids.push_back(song->id);
        return ids;
    }

    httplib::Server server;
    std::thread thread;
    int port = 0, requests = 0, status = 200;
    std::string body = "ID\tLevelUnlock\n4\t-1\n3\t2\n99\t0\n", asked, metadata;
};

TEST_F(SongLoading, TakesTheBestSheetThereIs) {
    const std::vector<int> builtIn{1, 2}, remote{4, 3};
    status = 500;
    EXPECT_EQ(Load(), builtIn);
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
    Stop();
    EXPECT_EQ(Load(), remote);

    Remote().songlist_ota_url = Url("/elsewhere");
    EXPECT_EQ(Load(), remote) << "the last good list, whatever its address";
    Remote().songlist_ota_url.clear();
    EXPECT_EQ(Load(), builtIn);
}

// As the settings that the game comes with say; only the sheets are this test's own.
TEST_F(SongLoading, FollowsRemoteConfigurationToTheSheets) {
    engine::TheSettings().Set("web.hosts.sheets.noctavia.example", folder + "/resources");
    MessageBus::Instance().Initialize();
    FireBaseConfigManager::Instance().InitializeFirebase();
    const std::string url = "https://sheets.noctavia.example/main_song_list/main.tsv";
    for (int i = 0; i < 2000 && Remote().songlist_ota_url != url; ++i) {
        Frames();
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    Load();  // what the game came with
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
    metadata = Metadata(8);
    EXPECT_EQ(load(), 8);
    metadata = "oops";
    EXPECT_EQ(load(), 8) << "the one that was kept";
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
        const auto isAlone = [&] {
            const std::scoped_lock now(lock);
            return most < 2;
        };
        for (int i = 0; i < 5000 && isAlone(); ++i) std::this_thread::sleep_for(std::chrono::milliseconds(1));
        std::this_thread::sleep_for(std::chrono::milliseconds(request.path == "/file4" ? 300 : 30));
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
    downloader.DownloadFile(Url("/file4"), "videos/4", count);
    Frames();
    downloader.CancelDownload(Url("/file4"));
    waitFor(7);
    EXPECT_EQ(failed, 2);
    EXPECT_FALSE(engine::TheDataFolder().Has("videos/4"));
    Stop();
}

}  // namespace
