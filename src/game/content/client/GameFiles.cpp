// Getting a song's files: built in, else cached, else downloaded.
#include <filesystem>
#include <fstream>

#include "engine/files/DataFolder.h"
#include "engine/files/Resources.h"
#include "engine/time/Workers.h"
#include "game/content/CacheSongService.h"
#include "game/content/client/Downloader.h"
#include "game/content/client/GameService.h"

namespace game::zrm {
namespace {

constexpr std::size_t kMostRecords = 40, kRecordsDropped = 10;

// In a folder of the client's own, so that no name from the service can replace a save. The hash keeps
// "a/cover.png" and "b/cover.png" apart.
std::string LocalNameOf(const std::string& contentUrl) {
    constexpr std::size_t kLongestTail = 80;
    // Without a slash rfind gives npos, and npos + 1 wraps to 0, so the whole text becomes the
    // tail.
    std::string tail = contentUrl.substr(contentUrl.rfind('/') + 1);
    // Cuts from the front, so that the extension survives: a tail of 100 characters loses its
    // first 20, one of 9 loses none.
    tail.erase(0, tail.size() - std::min(tail.size(), kLongestTail));
    const auto isPlain = [](unsigned char c) { return std::isalnum(c) || c == '.' || c == '-'; };
    std::ranges::replace_if(tail, std::not_fn(isPlain), '_');
    return std::string(ZrmConstant::DOWNLOAD_FOLDER_NAME) + "/" + Utils::GetHashSHA(contentUrl).substr(0, 12) + "_" +
           tail;
}

// Reads on a worker, so that a large file does not hold up the calling thread. The result is empty
// when the size cannot be had or fewer bytes come than the size promised; a file of zero bytes is
// a success with an empty string.
engine::Task<std::optional<std::string>> ReadWhole(std::string path) {
    return engine::TheWorkers().Run([path]() -> std::optional<std::string> {
        std::error_code missing;
        const std::uintmax_t size = std::filesystem::file_size(path, missing);
        if (missing) return std::nullopt;
        std::string bytes(size, '\0');
        if (!std::ifstream(path, std::ios::binary).read(bytes.data(), std::ssize(bytes))) return std::nullopt;
        return bytes;
    });
}

// A copy on the device.
struct LocalCopy {
    std::string path;
    // For a copy on the device, url is a label such as "Embed File" and not an address;
    // DownloadContent passes it on as the url of its result. The span is the name of the child
    // span opened for the read.
    const char *url, *span;
};
std::optional<LocalCopy> FindLocalCopy(const std::string& songId, const std::string& slotId,
                                       const std::string& cached) {
    // The built-in file wins over the cached one. Its name holds only song and slot, as in
    // "song&slot", so it answers for whatever content id was asked.
    const std::string builtIn = std::string(ZrmConstant::EMBEDDED_MUSIC_FOLDER_NAME) + "/" + songId + "&" + slotId;
    if (const auto path = engine::TheResources().Find(builtIn, ".raw")) {
        return LocalCopy{*path, "Embed File", "zrm_load_song_content_from_streaming_asset"};
    }
    // A record does not prove a file: ContentFile_Download writes the record before the transfer,
    // which may then fail. Hence the look into the folder as well.
    if (cached.empty() || !engine::TheDataFolder().Has(cached)) return std::nullopt;
    return LocalCopy{Utils::ToSavablePath(cached), "LocalCache - NA", "zrm_load_song_content_from_file_cache"};
}

struct Fetched {
    SdkResponse<DownloadInfo> response;
    int retryCount = 0;
};

// Downloads and reads a file; ends `root` with the outcome.
engine::Task<Fetched> Fetch(DownloadOrder order, ActivityPtr root) {
    const double start = order.clock->ElapsedTime();
    const Downloaded outcome = co_await DownloadWithRetryAndBackupLink(order);
    if (outcome.code != ResultCode::Success) co_return Fetched{Fail<DownloadInfo>(*root, outcome.code, outcome.error)};

    DownloadInfo info;
    // Milliseconds over all attempts on both links, taken before the file is read back so that the
    // disk does not count.
    info.downloadedTime = static_cast<int>((order.clock->ElapsedTime() - start) * 1000);
    std::optional<std::string> bytes = co_await ReadWhole(order.path);
    if (!bytes) co_return Fetched{Fail<DownloadInfo>(*root, ResultCode::DownloadFailure, "FileNotFound")};
    info.url = outcome.link;
    info.localPath = order.path;
    info.bytes = std::move(*bytes);
    root->Set("download.complete_time_ms", info.downloadedTime).Set("download.file_size_bytes", info.bytes.size());
    // Bytes per second: 2,000,000 bytes in 500 ms give 4,000,000. The max keeps a download of 0 ms
    // from dividing by zero.
    root->Set("download.download_speed_bps", std::ssize(info.bytes) * 1000 / std::max(info.downloadedTime, 1));
    root->Finish(ResultCode::Success);
    co_return Fetched{std::move(info), outcome.retryCount};
}

}  // namespace

// Deletes the unfinished files that a kill of the last run has left.
void GameService::RemoveCutOffDownloads() {
    // With the error code, a folder that does not exist yet gives an empty loop instead of an
    // exception. Whatever ends in ".part" goes, so a call during a download could take that
    // download's file as well.
    std::error_code none;
    for (const auto& file :
         std::filesystem::directory_iterator(Utils::ToSavablePath(ZrmConstant::DOWNLOAD_FOLDER_NAME), none)) {
        if (file.path().extension() == ".part") std::filesystem::remove(file.path(), none);
    }
}

engine::Task<SingleSongResponse> GameService::GetSongContent(std::string songId, ActivityPtr root) {
    const ActivityPtr span = root->CreateChild("zrm_get_song_contents");
    const ActivityPtr memory = span->Set("song_id", songId).CreateChild("zrm_get_song_content_from_memory_cache");
    // A hit is returned as a copy, since later calls erase from this vector and would leave a
    // reference dangling.
    if (const auto known = std::ranges::find(songContentCache_, songId, &SingleSongResponse::id);
        known != songContentCache_.end()) {
        span->FinishSpan();
        co_return *known;
    }
    memory->KillEvent();

    const ActivityPtr songSpan = span->CreateChild("zrm_get_song");
    SingleSongResponse song = co_await ExecuteGetSongApi(songId, "", songSpan, root);
    // A failed answer is handed back with its ResponseCode but not stored, so the next call asks
    // the service again.
    if (!WentWell(song)) {
        ZrmDebug::Error("Cannot download song, songId: " + songId);
        span->SetResponseCode(song.ResponseCode).Finish(ResultCode::SongNotFound, song.ErrorMessage);
        co_return song;
    }
    songSpan->Finish(ResultCode::Success);
    span->FinishSpan();
    // Another call may have stored the same song while this one waited for the service. Dropping
    // the old record keeps one for each id and puts the newest at the end.
    std::erase_if(songContentCache_, [&](const SingleSongResponse& old) { return old.id == song.id; });
    songContentCache_.push_back(song);
    // The oldest records stand in front. The push that makes 40 drops the first 10 and leaves 30,
    // so between calls there are at most 39.
    if (songContentCache_.size() >= kMostRecords) {
        songContentCache_.erase(songContentCache_.begin(), songContentCache_.begin() + kRecordsDropped);
    }
    co_return song;
}

// Finds the song's record, picks the entry for the slot, then looks for a copy on the device and
// goes to ContentFile_Download only if there is none. Each way out ends the root span once, here
// or in Fetch. The arguments are taken by value because the coroutine still needs them after it
// has waited, when the caller's strings may be gone.
GameService::Answer<DownloadInfo> GameService::DownloadContent(std::string slotId, std::string songId,
                                                               std::string contentId, OnProgress onProgress) {
    ZrmDebug::Log("DownloadContent songId: " + songId + ", slotId: " + slotId);
    const ActivityPtr root = OpenSpan("zrm_download_content", "content");
    root->Set("song_id", songId).Set("slot_id", slotId);
    root->Set("download.method", (UseEngineDownloader() ? kEngineDownloader : kDownloaderAsync).method);

    const SingleSongResponse song = co_await GetSongContent(songId, root);
    // A code above Success ends the call here, whatever lies on the device. A failed answer with
    // another code goes on, so that a local copy can still serve.
    if (song.ResponseCode > static_cast<int>(ResultCode::Success)) {
        co_return Fail<DownloadInfo>(root->SetResponseCode(song.ResponseCode), ResultCode::SongNotFound,
                                     "Song does not found");
    }
    // The first match wins, so an empty content id takes the slot's first entry in the service's
    // order.
    const auto listed = std::ranges::find_if(song.contents, [&](const ZrmContent& one) {
        return one.slot_id == slotId && (contentId.empty() || one.id == contentId);
    });
    const bool isListed = listed != song.contents.end();
    ZrmContent entry = isListed ? *listed : ZrmContent();
    // With no entry from the service, the ids asked for stand in, so that the cache lookup and the
    // result still name the content.
    if (!isListed) entry.id = contentId, entry.slot_id = slotId;

    // While the service is out of reach, the copy that it served last will do.
    const std::string cached = CacheSongService::Instance().GetLocalFileNameBySongIdAndSlotId(songId, slotId, entry.id);
    // A song that was answered well but lacks the slot gets no local copy, even if one is there:
    // the service's list decides. Past the next check, a missing copy means that the entry is a
    // listed one.
    const std::optional<LocalCopy> copy =
        isListed || !WentWell(song) ? FindLocalCopy(songId, slotId, cached) : std::nullopt;
    if (!isListed && !copy)
        co_return Fail<DownloadInfo>(*root, ResultCode::ContentNotFound, "Content does not found for slotId");

    root->Set("download.file_type", entry.file_type).Set("download.song_name", song.name).SetCDNName(CDNProvider());
    root->Set("download.condition", copy ? "zrm_local" : "zrm_remote");
    log.Log("zrm_get_content_condition",
            {{"file_type", cached}, {"song_id", songId}, {"download_condition", "zrm_local"}});
    if (!copy) {
        // An empty address would leave only the CDN's base as the link, and the client would fetch
        // that.
        if (entry.content_url.empty())
            co_return Fail<DownloadInfo>(*root, ResultCode::InvalidUrl, "ContentUrl is empty");
        co_return co_await ContentFile_Download(songId, song.name, entry, root, onProgress);
    }

    root->CreateChild(copy->span);
    std::optional<std::string> bytes = co_await ReadWhole(copy->path);
    if (!bytes) co_return Fail<DownloadInfo>(*root, ResultCode::ExceptionFlow, "the copy on the device cannot be read");
    // Nothing is transferred for a local copy, so progress goes straight to its end.
    if (onProgress) Utils::InvokeCallback([&] { onProgress(1); });
    root->Finish(ResultCode::Success);
    log.Log("zrm_get_content_result", {{"file_type", cached}, {"song_id", songId}, {"result", "zrm_result_success"}});
    // The values go by position and must follow the order of DownloadInfo's fields. The leading 0
    // is the download time.
    co_return SdkResponse<DownloadInfo>({0, copy->url, copy->path, entry, std::move(*bytes)});
}

// Turns the service's relative address into a complete order, apart from onProgress, which the
// callers set. Base and address are joined as they are, so any slash between them must come from
// one of the two. An empty backup base gives an empty backup link, which means no second round.
// The order points to this service's stopwatch, so the service must outlive the download.
DownloadOrder GameService::OrderFor(const std::string& contentUrl, const DownloadPolicy& policy, Activity& span) const {
    const std::string media = MediaBaseUrl(), backup = ZrmConstant::BACKUP_CDN_DOWNLOAD_BASE_URL();
    // Without a base before it, the service's text would be the whole address.
    const std::string link = media.empty() ? "" : media + contentUrl;
    span.Set("download.file_type", Utils::GetFileExtension(contentUrl)).Set("download.download_link", link);
    span.Set("download.cdn", Utils::GetCDNInformation(link)).SetCDNName(CDNProvider());
    return {.policy = policy,
            .link = link,
            .backupLink = backup.empty() ? "" : backup + contentUrl,
            .path = Utils::ToSavablePath(LocalNameOf(contentUrl)),
            .cookie = cookie_,
            .span = span.shared_from_this(),
            .clock = &stopwatch,
            .onProgress = {}};
}

GameService::Answer<DownloadInfo> GameService::ContentFile_Download(std::string songId, std::string songName,
                                                                    ZrmContent entry, ActivityPtr root,
                                                                    OnProgress onProgress) {
    // The record takes its name from the same function and address as the order's path, so the two
    // agree. Were they to differ, the file would be downloaded again each time.
    CacheSongService::Instance().UpdateSongIdSlotIdLocalName(songId, entry.slot_id, LocalNameOf(entry.content_url),
                                                             entry.id);
    const DownloadPolicy& policy = UseEngineDownloader() ? kEngineDownloader : kDownloaderAsync;
    const ActivityPtr span = root->CreateChild("zrm_download_file");
    DownloadOrder order = OrderFor(entry.content_url, policy, span->Set("download.song_id", songId));
    // Replaces the span that OrderFor put in, so that the attempts hang under the downloader's
    // span, and that one under "zrm_download_file".
    order.span = span->CreateChild(policy.span);
    order.onProgress = std::move(onProgress);
    root->Set("download.download_link", order.link).Set("download.cdn", Utils::GetCDNInformation(order.link));

    // Puts the fields that these events share before the event's own. The CDN is told from the
    // link passed in: a success passes the link that delivered, which may be the backup, and the
    // other events pass the main one.
    const auto tell = [&](const char* event, const std::string& link, Fields fields) {
        fields.insert(fields.begin(), {{"file_type", entry.content_url},
                                       {"song_id", songId},
                                       {"song_name", songName},
                                       {"download_CDN", Utils::GetCDNInformation(link)}});
        log.Log(event, fields);
    };
    tell("zrm_get_content_condition", order.link, {{"download_condition", "zrm_remote"}});
    tell("zrm_download_content_start", order.link, {});

    // Fetch gets a copy of the order, because the failure events below still need its link.
    Fetched fetched = co_await Fetch(order, root);
    DownloadInfo& info = fetched.response.Data;
    if (fetched.response.IsSuccess()) {
        // Fetch knows only the order, so the entry that the file belongs to is added here.
        info.content = entry;
        CacheSongService::Instance().SaveData();  // or a kill would leave a file that nothing finds
        tell("zrm_download_content_success", info.url,
             {{"complete_time", info.downloadedTime},
              {"retry_time", fetched.retryCount},
              {"file_size", info.bytes.size()},
              {"download_speed", LogService::DownloadSpeed(std::ssize(info.bytes), info.downloadedTime)}});
        tell("zrm_get_content_result", info.url, {{"result", "zrm_result_success"}});
    } else {
        tell("zrm_download_content_fail", order.link, {{"reason", fetched.response.ErrorMessage}});
        tell("zrm_get_content_result", order.link, {{"result", "zrm_result_fail"}});
    }
    co_return std::move(fetched.response);
}

// Artist images use kDownloaderAsync whatever UseEngineDownloader says. They get no record in
// CacheSongService and no look at local copies, so each call goes to the network. The attempts
// hang directly under the root span, which Fetch ends.
GameService::Answer<DownloadInfo> GameService::ContentFile_DownloadArtist(std::string contentUrl,
                                                                          OnProgress onProgress) {
    const ActivityPtr root = OpenSpan("zrm_download_artist_content", "content");
    DownloadOrder order = OrderFor(contentUrl, kDownloaderAsync, root->Set("download.method", kDownloaderAsync.method));
    order.onProgress = std::move(onProgress);
    co_return (co_await Fetch(order, root)).response;
}

}  // namespace game::zrm
