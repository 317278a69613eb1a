// Asking the service for songs and artists.
#include "engine/base/text/Text.h"
#include "engine/web/HostMap.h"
#include "game/content/client/GameService.h"

namespace game::zrm {
namespace {

using Query = std::initializer_list<std::pair<const char*, std::string>>;

std::string WithQuery(std::string url, Query query) {
    for (const auto& [key, value] : query) url = Utils::AddQuery(std::move(url), key, value);
    return url;
}

const char* NameOf(Sort_Type type) { return type == Sort_Type::ASC ? "ASC" : type == Sort_Type::DESC ? "DESC" : ""; }

// A song that was not asked for comes first.
void SortSongsBySongIds(std::vector<SongData>& songs, const std::vector<std::string>& ids) {
    if (ids.empty()) return;
    std::ranges::stable_sort(songs, {}, [&](const SongData& song) {
        const auto asked = std::ranges::find(ids, song.id);
        return asked == ids.end() ? -1 : asked - ids.begin();
    });
}

void NoteOverrides(Activity& span, const SongReaderCSV& reader) {
    span.Set("override.data_size_byte", reader.ContentSize).Set("override.data_hash", reader.ContentHash);
}

std::string SearchUrl(const std::string& path, const SearchSongRequest& request, const std::string& language) {
    return WithQuery(path, {{"keyword", request.keyword},
                            {"type", request.type},
                            {"song_params_key", request.songParamKey},
                            {"song_params_value", request.songParamValue},
                            {"page_token", request.pageToken},
                            {"sort_by", request.sortBy},
                            {"sort_type", NameOf(request.sortType)},
                            {"id_list", engine::Join(request.songIds, ",")},
                            {"include_contents", engine::Join(request.contentIds, ",")},
                            {"language", language},
                            {"limit", std::to_string(request.limit)},
                            {"where", request.where},
                            {"order_by", request.orderBy},
                            {"extra_fields", request.extraFields}});
}

void NoteSearch(Activity& span, const SearchSongRequest& request, const std::string& url) {
    span.Set("endpoint", url).Set("search.keyword", request.keyword).Set("search.type", request.type);
    span.Set("search.sortBy", request.sortBy).Set("search.sortType", NameOf(request.sortType));
    span.Set("search.limit", std::to_string(request.limit)).Set("search.orderBy", request.orderBy);
}

void NoteFound(Activity& span, LogService& log, const std::string& path, const std::string& pageToken,
               const SearchSongResponse& found) {
    log.Log("zrm_search", {{"endpoint_path", path},
                           {"endpoint_hostname", Utils::GetHost(path)},
                           {"search_page_index", 0},
                           {"search_token", pageToken},
                           {"result_count", found.total},
                           {"result_per_page", found.data.size()},
                           {"result_cache_succeeded", false}});
    span.Set("search.endpoint_path", path).Set("search.endpoint_hostname", Utils::GetHost(path));
    span.Set("search.search_token", pageToken).Set("search.result.song_per_page", found.data.size());
    span.SetSearchResultCount(found.total).Set("search.result.cache_succeeded", "False");
}

}  // namespace

GameService::Answer<SearchSongResponse> GameService::GetSearchSong(SearchSongRequest request) {
    const ActivityPtr span = OpenSpan("zrm_get_search_song", "search");
    if (!HasAccessKey())
        co_return Fail<SearchSongResponse>(*span, ResultCode::InvalidAccessKey, "No AccessKey to calling API");
    const std::string path = endpoint_ + "/search", url = SearchUrl(path, request, Language);
    NoteSearch(*span, request, url);
    auto answer = Decode<SearchSongResponse>(co_await ExecuteApi({url, "/search", "search", span}));
    if (WentWell(answer)) {
        OverrideSongParams(answer, *span);
        SortSongsBySongIds(answer.data, request.songIds);
        if (answer.data.empty()) ZrmDebug::Warning("Song response data is empty");
        NoteFound(*span, log, path, request.pageToken, answer);
    } else {
        ZrmDebug::Error("Response has error. " + answer.ErrorMessage);
        span->CreateChild("zrm_call_api_error")
            ->SetResponseCode(answer.ResponseCode)
            .Finish(ResultCode::NullResponseData);
    }
    span->Finish(ResultCode::Success);  // callers look at ResponseCode
    co_return SdkResponse<SearchSongResponse>(std::move(answer));
}

GameService::Answer<SingleSongResponse> GameService::GetSong(std::string songId, std::string extraFields) {
    const ActivityPtr span = OpenSpan("zrm_get_song", "content");
    if (!HasAccessKey()) co_return Fail<SingleSongResponse>(*span, ResultCode::InvalidAccessKey, "AccessKey is empty.");
    SingleSongResponse song = co_await ExecuteGetSongApi(songId, extraFields, span, span);
    if (!WentWell(song)) {
        co_return SdkResponse<SingleSongResponse>(ResultCode::NullResponseData, "SingleSongResponse is null");
    }
    if (songReader_) {
        songReader_->ReplaceSongParam(song.id, song.song_params);
        NoteOverrides(*span, *songReader_);
    }
    span->Finish(ResultCode::Success);
    co_return SdkResponse<SingleSongResponse>(std::move(song));
}

// Finishes the span when it fails.
engine::Task<SingleSongResponse> GameService::ExecuteGetSongApi(std::string songId, std::string extraFields,
                                                                ActivityPtr span, ActivityPtr root) {
    span->Set("song_id", songId);
    const std::string url = WithQuery(endpoint_ + "/song/" + engine::EscapeUrl(songId),
                                      {{"language", Language}, {"extra_fields", extraFields}});
    const std::int64_t start = Utils::NowMilliseconds();
    const HttpResponse response = co_await ExecuteApi({url, "/song/", "content", span, root});
    auto song = Decode<SingleSongResponse>(response);
    if (!WentWell(song)) {
        log.Log("zrm_download", {{"failure_reason", song.ErrorMessage}});
        span->SetResponseCode(song.ResponseCode).Finish(ResultCode::NullResponseData, song.ErrorMessage);
        co_return song;
    }
    const std::int64_t end = Utils::NowMilliseconds(), duration = std::max<std::int64_t>(end - start, 1);
    const std::int64_t size = std::ssize(response.Data);
    log.Log("zrm_download", {{"data_type", "get_song"},
                             {"start_time", start},
                             {"end_time", end},
                             {"duration", duration},
                             {"size", size},
                             {"speed", size * 1000 / duration},
                             {"link", url},
                             {"zrm_song_id", songId}});
    co_return song;
}

GameService::Answer<ArtistResponse> GameService::SearchArtist(SearchArtistRequest request) {
    std::string name = "zrm_search_artist", url = endpoint_ + "/artists";
    if (request.type == SearchArtistType::Genre) {
        name += "_by_artist_genre";
        url = WithQuery(url, {{"type", "genres"}, {"keyvalue", request.keyword}});
    } else if (request.type == SearchArtistType::Popularity) {
        name += "_by_artist_popularity";
        url = Utils::AddQuery(url, "popularity",
                              "popularity>=" + std::to_string(request.popularityFrom) +
                                  ",popularity<=" + std::to_string(request.popularityTo));
    } else {
        url = Utils::AddQuery(url, "keyword", request.keyword);
    }
    url = WithQuery(url, {{"page_token", request.pageToken},
                          {"language", Language},
                          {"limit", std::to_string(ZrmConstant::ARTIST_PER_PAGE)},
                          {"order_by", request.orderBy}});
    const ActivityPtr span = OpenSpan(name, "artist");
    if (!HasAccessKey()) co_return Fail<ArtistResponse>(*span, ResultCode::InvalidAccessKey, "AccessKey is empty.");

    HttpResponse response = co_await ExecuteApi({url, "/artists", "artist", span});
    if (!response.HasError && response.Data.empty()) {
        ZrmDebug::Error("Json return should not be null or empty, please double check API params.");
        response.Data = "{}";
    }
    auto answer = Decode<ArtistResponse>(response);
    if (!WentWell(answer)) {
        span->SetResponseCode(answer.ResponseCode).Finish(ResultCode::NullResponseData, answer.ErrorMessage);
        co_return SdkResponse<ArtistResponse>(ResultCode::NullResponseData, "ArtistResponse is null");
    }
    span->SetSearchResultCount(answer.total).Finish(ResultCode::Success);
    co_return SdkResponse<ArtistResponse>(std::move(answer));
}

// --- parameters that the game sets itself

void GameService::SetOverrideData(const std::string& table, Delimiter delimiter) {
    const ActivityPtr span = OpenSpan("zrm_set_override_data", "init");
    try {
        songReader_ = SongReaderCSV(table, delimiter);
    } catch (const std::exception& error) {
        ZrmDebug::Error(error.what());
        return span->FinishSpan(error.what());
    }
    ZrmDebug::Log("Set override song params, song count: " + std::to_string(songReader_->SongCount()));
    NoteOverrides(*span, *songReader_);
    span->Set("override.data_header", songReader_->Header)
        .Set("override.song_count", songReader_->SongCount())
        .FinishSpan();
}

void GameService::OverrideSongParams(SearchSongResponse& response, Activity& span) {
    if (!songReader_) return;
    int count = 0;
    for (SongData& song : response.data) {
        if (songReader_->ReplaceSongParam(song.id, song.song_params)) overriddenSongIds_.insert(song.id), ++count;
        else if (songReader_->Has(song.id)) overriddenSongIds_.erase(song.id);
    }
    ZrmDebug::Log("Override song count: " + std::to_string(count));
    NoteOverrides(span.Set("search.result.overrided_count", count), *songReader_);
}

}  // namespace game::zrm
