#pragma once
#include "engine/base/json/Json.h"
#include "game/content/Utils.h"
#include "game/content/ZrmSearchAction.h"
#include "game/content/client/RestAPIHandlerAsync.h"
#include "game/content/client/SongReaderCSV.h"
#include "game/content/telemetry/Activity.h"
#include "game/content/telemetry/LogService.h"

namespace game::zrm {

struct DownloadOrder;
struct DownloadPolicy;

enum class SearchArtistType : int { Name = 0, Genre = 1, Popularity = 2 };
struct SearchArtistRequest {
    std::string keyword;
    SearchArtistType type;
    int popularityFrom, popularityTo;
    std::string pageToken, orderBy;
};

// The worker behind ZrmSDK. Its session (GameSession.cpp), its searches (GameSearches.cpp) and its files
// (GameFiles.cpp) share the transport, the tokens and the telemetry.
class GameService {
public:
    template <class T>
    using Answer = engine::Task<SdkResponse<T>>;
    using OnProgress = std::function<void(float)>;

    GameService();

    // --- the session. What the service told is kept in the preferences, so a run starts with the last one's tokens.
    Answer<InitResponse> Init(std::string accessKey, ActivityPtr parent = {});
    Answer<InitResponse> Refresh(ActivityPtr parent = {});
    void SetEndpoint(std::string endpoint);
    void SetCDNProvider(const std::string& provider);
    void SetUseEngineDownloader(bool use);
    void SetContentCompressed(bool compressed);
    bool HasAccessKey() const { return !accessKey_.empty(); }
    const std::string& Endpoint() const { return endpoint_; }
    std::string MediaBaseUrl() const;  // ends with a slash
    std::string GameId() const;
    std::string ProductCode() const;
    std::string CDNProvider() const;
    bool UseEngineDownloader() const;
    std::string GameName, RegionCode, Language;

    // --- searches
    Answer<SearchSongResponse> GetSearchSong(SearchSongRequest request);
    Answer<SingleSongResponse> GetSong(std::string songId, std::string extraFields);
    Answer<ArtistResponse> SearchArtist(SearchArtistRequest request);
    void SetOverrideData(const std::string& table, Delimiter delimiter);
    const std::set<std::string>& GetSongIdOfOverridedParams() const { return overriddenSongIds_; }

    // --- files
    Answer<DownloadInfo> DownloadContent(std::string slotId, std::string songId, std::string contentId,
                                         OnProgress onProgress);
    Answer<DownloadInfo> ContentFile_DownloadArtist(std::string contentUrl, OnProgress onProgress);

    LogService log;
    CustomizedStopWatch stopwatch;  // stands still while the app is paused

private:
    // Operations of one kind share the rate at which the service wants them traced: "init", "search", ...
    static ActivityPtr OpenSpan(std::string name, const std::string& samplingKind, const ActivityPtr& parent = {});

    struct Call {
        std::string url, path;
        std::string samplingKind;
        ActivityPtr span;
        ActivityPtr root = {};  // the span whose trace is moved onto the service's clock; `span` when this is missing
        std::optional<std::string> post = {};  // a body: sign-in and refresh, which are never repeated
    };
    engine::Task<HttpResponse> ExecuteApi(Call call);
    // The record in the answer; one that cannot be read has ResponseCode 0.
    template <class T>
    static T Decode(const HttpResponse& response);
    static void DecodeInto(const engine::Type& type, void* record, CallOutcome& outcome, const HttpResponse& response);

    void SetTracingHeader(const Activity& span);
    engine::Task<> Reauthenticate(ActivityPtr parent);
    Answer<InitResponse> AskForTokens(std::string path, std::string body, std::string samplingKind, ActivityPtr span);
    void SendInitEvent(const std::string& failureReason) const;

    engine::Task<SingleSongResponse> ExecuteGetSongApi(std::string songId, std::string extraFields, ActivityPtr span,
                                                       ActivityPtr root);
    void OverrideSongParams(SearchSongResponse& response, Activity& span);

    engine::Task<SingleSongResponse> GetSongContent(std::string songId, ActivityPtr root);
    Answer<DownloadInfo> ContentFile_Download(std::string songId, std::string songName, ZrmContent entry,
                                              ActivityPtr root, OnProgress onProgress);
    DownloadOrder OrderFor(const std::string& contentUrl, const DownloadPolicy& policy, Activity& span) const;
    static void RemoveCutOffDownloads();

    RestAPIHandlerAsync transport_;
    std::string endpoint_, accessKey_, cookie_;
    engine::Task<> reauthentication_;  // the latest one: calls that are refused together share it
    int tokenCount_ = 0;               // how many the service has handed out in this run

    std::optional<SongReaderCSV> songReader_;
    std::set<std::string> overriddenSongIds_;
    std::vector<SingleSongResponse> songContentCache_;  // the oldest first
};

template <class T>
T GameService::Decode(const HttpResponse& response) {
    T record;
    DecodeInto(engine::TypeOf<T>(), &record, record, response);
    if (record.ResponseCode == static_cast<int>(ResultCode::Success)) return record;
    T empty;
    static_cast<CallOutcome&>(empty) = record;
    return empty;
}

inline bool WentWell(const CallOutcome& outcome) {
    return outcome.ResponseCode == static_cast<int>(ResultCode::Success);
}

// Ends an operation's span with its failure, and gives the answer for the caller.
template <class T>
SdkResponse<T> Fail(Activity& span, ResultCode code, const std::string& message,
                    std::source_location place = std::source_location::current()) {
    span.Finish(code, message, place);
    return {code, message};
}

}  // namespace game::zrm
