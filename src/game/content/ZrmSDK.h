#pragma once
#include "engine/base/events/Event.h"
#include "engine/time/Task.h"
#include "game/content/SdkResponse.h"
#include "game/content/ZrmSearchAction.h"
#include "game/kit/singletons/SceneSingleton.h"

namespace game {

class CacheSongService;
namespace zrm {
class GameService;
enum class Delimiter : int { AutoDetect = 0, Comma = 1, Tab = 2 };
}  // namespace zrm

enum class InitState : int { Entry = 0, Failed = 1, Initializing = 2, Successful = 3 };

// The content client's settings: one object for the run, which the game fills before it first asks for the client.
struct ZrmSetting {
    static ZrmSetting& Load();

    std::string accessKey;  // without one, the client keeps its own defaults
    bool autoInitialize = true;
    int initTimeout = 0;  // seconds for all tries to sign in; 0: no limit
    bool debuggable = true;
    bool enableFirebaseAnalytics = true;
    bool useHoneycombProxy = true;
};

// The client of the music content service: signs in, searches songs and artists, and fetches their files.
// docs/content.md shows how it is built.
//
//     ZrmSetting::Load().accessKey = key;
//     ZrmSDK::Instance().Initialize();
//     ZrmSDK::Instance().DownloadContent(musicSlot, songId, "", onError, onSuccess);
//
// Of an operation's two callbacks exactly one is called, once; either may be empty. Its event is raised afterwards.
class ZrmSDK : public MonoSingleton<ZrmSDK> {
public:
    using Text = const std::string&;
    using OnError = std::function<void(const std::string& message)>;
    template <class T>
    using OnSuccess = std::function<void(const T&)>;
    using OnProgress = std::function<void(float)>;

    static constexpr const char* VERSION = "4.2.4";
    static bool IsInitialized() { return IsInstanceValid(); }  // the client exists; it may not have signed in

    // --- start-up
    void Initialize();  // signs in, with up to 20 tries
    void RefreshSetting(const ZrmSetting& setting);
    void NotifyFirebaseConfigFetched();  // takes the CDN and the downloader from remote configuration
    // Signs in anew. An empty endpoint is the production one.
    void SubmitSwitching(Text endpoint, Text accessKey, OnError onError, std::function<void()> onSuccess);
    void SetEndpoint(Text endpoint, Text accessKey);  // without signing in
    InitState CurrentInitState = InitState::Entry;
    std::string AccessKey;  // the key that Initialize signs in with

    // --- songs
    ZrmSearchAction SearchSong(Text keyword) const { return ZrmSearchAction().Keyword(keyword); }
    ZrmSearchAction SearchSong_ByName(Text keyword) const { return SearchSong(keyword).Type("name"); }
    ZrmSearchAction SearchSong_ByArtistName(Text keyword) const { return SearchSong(keyword).Type("artist"); }
    ZrmSearchAction SearchSong_ByArtistId(Text keyword) const { return SearchSong(keyword).Type("artist_id"); }
    ZrmSearchAction SearchSong_ByGenre(Text keyword) const { return SearchSong(keyword).Type("music_genres"); }
    ZrmSearchAction SearchSong_ByTag(Text keyword) const { return SearchSong(keyword).Type("tag"); }
    ZrmSearchAction SearchSong_ByMood(Text keyword) const { return SearchSong(keyword).Type("mood"); }
    ZrmSearchAction SearchSong_ByInstrument(Text keyword) const { return SearchSong(keyword).Type("instrument"); }
    ZrmSearchAction SearchSong_ByIds(const std::vector<std::string>& ids) const {
        return ZrmSearchAction().SongIds(ids);
    }
    ZrmSearchAction SearchSong_ByParam(Text key, Text value) const {
        return ZrmSearchAction().ParamKey(key).ParamValue(value);
    }
    ZrmSearchAction SearchSong_ByPageToken(Text token) const { return ZrmSearchAction().PageToken(token); }
    ZrmSearchAction SearchSong_ByWhere(Text condition) const { return ZrmSearchAction().Where(condition); }
    void Search(SearchSongRequest request, OnError onError, OnSuccess<SearchSongResponse> onSuccess);
    void GetSong(Text songId, OnError onError, OnSuccess<SingleSongResponse> onSuccess, Text extraFields = {});
    // Parameters that replace the service's in every song from now on: a table with a column "zrm_id_v3".
    void SetOverrideData(Text table, zrm::Delimiter delimiter = zrm::Delimiter::AutoDetect);

    // --- files: built in, else cached, else downloaded. An empty content id takes the slot's first file.
    void DownloadContent(Text slotId, Text songId, Text contentId, OnError onError, OnSuccess<DownloadInfo> onSuccess,
                         OnProgress onProgress = {});
    CacheSongService& GetCacheSongData() const;

    // --- artists. `type` is "name", "genre" or "popularity".
    void SearchArtist(Text keyword, Text type, int popularityFrom, int popularityTo, Text pageToken, Text orderBy,
                      OnError onError, OnSuccess<ArtistResponse> onSuccess);
    void DownloadArtistImage(Text contentUrl, OnError onError, OnSuccess<DownloadInfo> onSuccess,
                             OnProgress onProgress = {});

    // --- switches and telemetry
    void SetDebuggable(bool debuggable);
    void SetEnableFirebaseAnalytics(bool enable);
    void SetCDNProvider(Text provider);  // "aws" or "flex"
    void SetUseEngineDownloader(bool use);
    void SetUserTovId(Text userId);
    void SendEventSongRequest(Text songId);
    void SendEventSongStart(Text songId, int level, Text unlock);
    void SendEventSongEnd(Text songId, int level, Text unlock);
    void SendEventSongFail(Text songId, int level, Text unlock);
    void SendEventSongResult(Text songId, int level, Text unlock, int playtime);

    std::string Locale() const;                                 // "en-US"
    std::string ProductCodeFull() const;                        // with the platform's letter
    zrm::GameService& GameService() const { return *worker_; }  // game/content/client/GameService.h
    bool IsFirebaseConfigFetched = false;
    std::int64_t SessionTime = 0, InitializedTime = 0, FirstInitializedTime = 0;  // milliseconds since 1970

    engine::Event<const SdkResponse<InitResponse>&> OnResponse_Initialize;
    engine::Event<const SdkResponse<SearchSongResponse>&> OnResponse_SearchSong;
    engine::Event<const SdkResponse<SingleSongResponse>&> OnResponse_GetSong;
    engine::Event<const SdkResponse<ArtistResponse>&> OnResponse_SearchArtist;
    engine::Event<const SdkResponse<DownloadInfo>&> OnResponse_DownloadContent, OnResponse_DownloadArtistImage;
    engine::Event<> OnInitializationSuccess;
    engine::Event<const std::string&> OnInitializationFailure;
    engine::Event<bool, const std::string&> OnSwitchEndpointResult;

    DESCRIBED(ZrmSDK)

private:
    void OnCreated() override;
    void OnAppPaused() override;
    void OnAppResumed() override;
    engine::Task<> AutoLoopCheckInit();
    engine::Task<> Switch(std::string accessKey, OnError onError, std::function<void()> onSuccess);
    engine::Task<> RefreshForNewProvider();
    template <class T>
    engine::Task<> Relay(engine::Task<SdkResponse<T>> operation, OnError onError, OnSuccess<T> onSuccess,
                         engine::Event<const SdkResponse<T>&> ZrmSDK::* event);
    void NoteInitializedTime();

    std::shared_ptr<zrm::GameService> worker_;
    int initTimeout_ = 30;
    bool debuggable_ = true, enableFirebaseAnalytics_ = true;
};

}  // namespace game
