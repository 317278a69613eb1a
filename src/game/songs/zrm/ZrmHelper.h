#pragma once
#include "engine/base/OrderedMap.h"
#include "engine/time/Task.h"
#include "game/kit/singletons/SingletonOf.h"

namespace engine {
class Clip;
}

namespace game {

class CacheSongService;
class ZrmSearchAction;
enum class InitState : int;
struct ConfigSongDataItem;
struct ConfigSongDataSimple;
struct DownloadInfo;
struct SearchSongResponse;
namespace zrm {
class Activity;
}
using SongPtr = std::shared_ptr<ConfigSongDataItem>;
using SongList = std::vector<SongPtr>;

// Which of the game's own activities are traced, and what share of them.
struct ZrmObservability {
    struct ZrmObserveEvent {
        std::string name;
        int percent = 0;
        DESCRIBED(ZrmObserveEvent, name, percent)
    };
    bool enable = false;
    std::vector<ZrmObserveEvent> events;
    DESCRIBED(ZrmObservability, enable, events)
};

// The game's single front to the client of the music content service (game/content). It chooses the access key and the
// slots, turns the service's songs into the game's, and keeps those that the song table lacks for use without a
// network.
class ZrmHelper : public SingletonOf<ZrmHelper> {
public:
    using Text = const std::string&;
    using Action = std::function<void()>;
    using OnSearchError = std::function<void(Text error)>;
    using OnSearchSuccessDelegate =
        std::function<void(const SongList& songs, int total, Text nextPageToken, Text keyword)>;
    ZrmHelper();

    // --- start-up and modes (ZrmHelper.cpp)
    void StartClient();  // once remote configuration and the player's tests are known: signs in
    void StartLoadZrm(Action flowSuccess, Action flowFailure);  // once a run: reads the caches, waits for the sign-in
    void RefreshZrm(const Action& flowSuccess, const Action& flowFailure);
    void CheckSwitchingAccessKey();  // follows the player's test to another mode
    void ClearZrmState();
    InitState CurrentInitState() const;
    std::string GetPreciseLocale() const;
    bool UseKwd = false;  // songs come with pictures of their own

    // --- traces; null for one that is not sampled
    using ActivityPtr = std::shared_ptr<zrm::Activity>;
    ActivityPtr CreateActivity(Text name) const;
    ActivityPtr CreateChildActivity(Text name, const ActivityPtr& parent) const;
    void UpdateObservability(const ZrmObservability& data);

    // --- files (ZrmDownloads.cpp). A slot names one kind of file of a song.
    struct Download {
        std::string songId, contentId = {};
        OnSearchError onError = {};
        std::function<void(float)> onProgress = {};
        std::function<void(const DownloadInfo&)> onSuccess = {};
    };
    void DownloadMp3(const Download& download) const { Fetch(CurrentBGMSlotId, download); }
    void DownloadPreviewMp3(const Download& download) const { Fetch(CurrentPreviewSlotId, download); }
    void DownloadLevelData(const Download& download) const { Fetch(CurrentLevelDataSlotId, download); }
    void DownloadSongImage(const Download& download) const { Fetch(CurrentSongImgSlotId, download); }
    void DownloadSongCardImage(const Download& download) const { Fetch(SONG_CARD_BG_SlotID_2, download); }
    struct Downloaded {
        std::string localPath, error;  // one of the two is empty
    };
    // The sound of the song with that id in the catalogue, else in the service.
    static engine::Task<Downloaded> DownloadMp3(std::string songId);
    static engine::Clip* GetAudioData(Text localPath);  // null, with the reason in the log, when it cannot be read
    CacheSongService& GetCacheSongData() const;

    std::string CurrentBGMSlotId, CurrentLevelDataSlotId, CurrentPreviewSlotId;
    std::string CurrentSongImgSlotId, CurrentArtistImgSlotId, SONG_CARD_BG_SlotID_2;
    // Where new music and charts wait for approval, and which of them a tester has chosen.
    std::string BGM_SlotID_Test, LEVELDATA_SlotID_Test;
    std::string CurrentBGMContentId, CurrentLevelDataContentId;

    // --- searches (ZrmSearches.cpp)
    // One runs at a time; of those asked for meanwhile only the last follows, and the others are never answered.
    void SearchSong(Text keyword, Text page, OnSearchError errorCallback, OnSearchSuccessDelegate successCallback);
    // "other" stands for all genres that are not offered. Without a network the cache answers.
    void SearchByGenre(Text keyword, Text pageToken, OnSearchError errorCallback,
                       OnSearchSuccessDelegate successCallback);
    void SearchExcludeGenres(const std::vector<std::string>& excludedGenres, Text pageToken,
                             OnSearchError errorCallback, OnSearchSuccessDelegate successCallback);
    void GetSongsByIds(const std::vector<std::string>& ids, OnSearchError errorCallback,
                       OnSearchSuccessDelegate successCallback, int limit);
    void GetRecommendSongsById(Text id, OnSearchError onFail, OnSearchSuccessDelegate onSuccess);
    void GetSong(Text id, OnSearchError onFail, std::function<void(const SongPtr&)> onSuccess);

    // --- songs that the service has withdrawn (ZrmSearches.cpp). Only what an answer disproves is removed.
    void FilterMainSongList();
    void FilterOfflineCache();  // the next hundred of the search cache
    void FilterWhenOffline();   // repeats the last removal from the main list
    void FallbackIfEncounterException();
    bool FilterFinished = false;

    // --- the caches (ZrmCaches.cpp); saved every ten seconds, but not during a play
    void LoadCacheSearch();
    void SaveCacheSearch();
    void CheckSongSearchForCache(const SongList& songs);
    void CheckSongSearchDiscovery(const SongList& songs, Text keyword);
    SongPtr GetSongDataFromCache(int songId, std::string_view zrmId) const;  // null when it is not known
    SongPtr GetSongDataFromSimple(const ConfigSongDataSimple& simple) const;
    SongList GetSongsForDiscovery(Text keyword);
    engine::OrderedMap<std::string, SongPtr> cacheSearchSong;  // by GetCorrectSongId

private:
    void ChooseModeByTest();
    void ApplySlotIds();
    std::string AccessKey() const;
    static void Fetch(Text slotId, const Download& download);
    engine::Task<> RunKeywordSearches();
    void SearchGenres(ZrmSearchAction search, Text genre, Text pageToken, OnSearchError errorCallback,
                      OnSearchSuccessDelegate successCallback);
    void FinishFilter(const std::vector<std::string>& withdrawn);

    bool gmApprovalProcess_ = false, callLoadZrm_ = false;
    std::string keyInUse_;
    ZrmObservability observability_;

    engine::OrderedMap<std::string, std::vector<std::string>> cacheDiscovery_;  // song ids by keyword
    bool needSaveSearch_ = false, needSaveDiscovery_ = false, isSavingRegularly_ = false;

    std::function<void()> currentSearch_;  // the last one that was asked for while another was running
    bool isSearching_ = false, hasSearchLoop_ = false;
    int filterRound_ = 0;  // counts removals: an answer to an earlier one is ignored
};

}  // namespace game
