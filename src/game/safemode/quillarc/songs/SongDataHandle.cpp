#include "game/safemode/quillarc/songs/SongDataHandle.h"

#include <cmath>

#include "engine/base/Log.h"
#include "engine/base/text/Format.h"
#include "engine/base/text/Text.h"
#include "engine/files/DataFolder.h"
#include "engine/files/FileWriter.h"
#include "engine/host/Device.h"
#include "engine/sound/Clip.h"
#include "game/kit/utilities/FileUtils.h"

namespace game::quillarc {
namespace {

constexpr float kTimeout = 10;       // seconds for one try
constexpr double kBetweenTries = 2;  // seconds

// Aborts its request when the download is cancelled.
struct Abandoned {
    engine::WebRequestRef request;
    ~Abandoned() {
        if (!request->Done()) request->Abort();
    }
};

std::string CacheName(const std::string& songId, const std::string& url, float version, const char* error) {
    const std::string address = engine::Replace(engine::Replace(url, "%", ""), "\"", "");
    const std::string file = address.substr(address.find_last_of('/') + 1);
    if (songId.empty() || file.empty()) {
        engine::LogError(error + address);
        return "";
    }
    std::string name = engine::Replace(songId + "_" + file, "+", "_");
    if (version > 0) name = std::to_string(static_cast<int>(version)) + "_" + name;
    for (const char* separator : {"/", "\\"}) name = engine::Replace(name, separator, "_");  // ids come from outside
    return DownloadPath("quillarc/" + engine::Replace(name, "%", ""));
}

SongDataHandle::ClipRef Decode(const engine::WebRequest& answer, const char* problem) {
    const SongDataHandle::ClipRef clip = answer.AsClip();
    if (!clip || clip->Frames() == 0) throw std::runtime_error(problem);
    return clip;
}

}  // namespace

struct SongDataHandle::Kind {
    int maxRetries;
    const char *retrying, *failed, *retries, *attempts;
    bool isSound = false;
};
namespace {
constexpr const char *kAudioFailed = "Failed to load audio: ", *kNotesFailed = "Failed to load note data: ";
}

// ---------------------------------------------------------------- loading
engine::Task<SongDataHandle::ClipRef> SongDataHandle::LoadAudioClipAsync(SongInfoRef songData, OnProgress onProgress,
                                                                         engine::CancelToken token) {
    if (const ClipRef known = GetCachedAudioClip(songData->id)) co_return known;
    try {
        co_return co_await LoadAudioClipInternalAsync(songData, onProgress, token);
    } catch (const engine::Cancelled&) { throw; } catch (const std::exception& error) {
        throw Failed(kAudioFailed, error);
    }
}
engine::Task<SongDataHandle::Bytes> SongDataHandle::LoadNoteDataAsync(SongInfoRef songData, OnProgress onProgress,
                                                                      engine::CancelToken token) {
    try {
        co_return co_await LoadNoteDataInternalAsync(songData, onProgress, token);
    } catch (const engine::Cancelled&) { throw; } catch (const std::exception& error) {
        throw Failed(kNotesFailed, error);
    }
}
std::runtime_error SongDataHandle::Failed(const char* what, const std::exception& error) const {
    engine::LogError(std::string(what) + error.what());
    OnError(error.what());
    return std::runtime_error(error.what());
}

// A failed preload is only logged.
void SongDataHandle::LoadAudioClip(const SongInfoRef& songData) {
    const auto load = LoadAudioClipAsync(songData);
    load.Then([load] { load.Error(); });
}
void SongDataHandle::LoadNoteData(const SongInfoRef& songData) {
    const auto load = LoadNoteDataAsync(songData);
    load.Then([load] { load.Error(); });
}

engine::Task<SongDataHandle::ClipRef> SongDataHandle::LoadAudioClipInternalAsync(SongInfoRef songData,
                                                                                 OnProgress onProgress,
                                                                                 engine::CancelToken token) {
    static constexpr Kind kAudio{3,
                                 "Download attempt {0} failed, retrying...",
                                 "Download attempt {0} failed: {1}",
                                 "Failed to download audio after {0} retries: {1}",
                                 "Failed to download audio after {0} attempts",
                                 true};
    if (IsAudioExistInLocal(*songData)) {
        if (const ClipRef clip = co_await LoadAudioClipFromLocalAsync(songData, token)) co_return clip;
    }
    ClipRef clip;
    const auto accept = [&](engine::WebRequest& answer) {
        clip = Decode(answer, "Failed to create AudioClip from downloaded data");
        SaveAudioToCache(*songData, Bytes(answer.Bytes().begin(), answer.Bytes().end()));
    };
    co_await Download(songData->urlAudioFile, kAudio, onProgress, accept, token);
    Keep(songData, clip);
    co_return clip;
}

// A damaged file is deleted, and the caller downloads it again.
engine::Task<SongDataHandle::ClipRef> SongDataHandle::LoadAudioClipFromLocalAsync(SongInfoRef songData,
                                                                                  engine::CancelToken) {
    const engine::WebRequestRef request = engine::WebRequest::Get("file://" + GetLocalAudioFilePath(*songData));
    co_await request->Send();
    try {
        if (!request->Succeeded()) throw std::runtime_error(request->Error());
        const ClipRef clip = Decode(*request, "Failed to load local AudioClip");
        Keep(songData, clip);
        co_return clip;
    } catch (const std::exception& error) {
        engine::LogWarning(std::string(error.what()) + "; it is downloaded again");
        engine::TheDataFolder().Delete(GetAudioFileName(*songData));
    }
    co_return ClipRef();
}

engine::Task<SongDataHandle::Bytes> SongDataHandle::LoadNoteDataInternalAsync(SongInfoRef songData,
                                                                              OnProgress onProgress,
                                                                              engine::CancelToken token) {
    static constexpr Kind kNotes{
        5, "Note data download attempt {0} failed, retrying...", "Note data download attempt {0} failed: {1}",
        "Failed to download note data after {0} retries: {1}", "Failed to download note data after {0} attempts"};
    Bytes notes = LoadNoteDataFromLocal(*songData);
    if (notes.empty()) {
        if (!IsNetworkReachable()) throw std::runtime_error("No internet connection");
        const auto accept = [&](engine::WebRequest& answer) {
            notes.assign(answer.Bytes().begin(), answer.Bytes().end());
            if (notes.empty()) throw std::runtime_error("Empty note data received");
            SaveNoteDataToCache(*songData, notes);
        };
        co_await Download(songData->urlNoteData, kNotes, onProgress, accept, token);
    }
    OnMidiLoaded(songData, notes);
    co_return notes;
}

SongDataHandle::Bytes SongDataHandle::LoadNoteDataFromLocal(const SongInfo& songData) {
    const std::string file = GetNoteDataFileName(songData);
    if (!IsFileExist(file)) return {};
    try {
        const std::optional<Bytes> notes = LoadFile(file);
        if (notes && !notes->empty()) return *notes;
        engine::LogWarning("Local note data not found or empty; it is downloaded again");
    } catch (const std::exception& error) {
        engine::LogWarning(std::string("Failed to load local note data: ") + error.what());
    }
    return {};
}

engine::Task<> SongDataHandle::Download(std::string url, Kind kind, OnProgress onProgress,
                                        std::function<void(engine::WebRequest&)> accept, engine::CancelToken) {
    for (int tried = 0; tried < kind.maxRetries;) {
        const auto request = engine::WebRequest::Get(url);
        const Abandoned guard{request};
        request->SetTimeout(kTimeout);
        request->Send();
        while (!request->Done()) {
            if (onProgress) onProgress(request->Progress());
            co_await engine::NextFrame();
        }
        ++tried;
        if (request->Succeeded()) {
            if (kind.isSound) co_await request->OpenClip();
            try {
                accept(*request);
                co_return;
            } catch (const std::exception& error) {
                engine::LogWarning(engine::Format(kind.failed, tried, std::string(error.what())));
            }
        } else {
            if (tried == kind.maxRetries) {
                throw std::runtime_error(engine::Format(kind.retries, tried, request->Error()));
            }
            engine::LogWarning(engine::Format(kind.retrying, tried));
        }
        co_await engine::Seconds(kBetweenTries);
    }
    throw std::runtime_error(engine::Format(kind.attempts, kind.maxRetries));
}

// A song that cannot be kept is played all the same.
void SongDataHandle::SaveAudioToCache(const SongInfo& songData, const Bytes& audioData) {
    try {
        SaveFile(audioData, GetAudioFileName(songData));
    } catch (const std::exception& error) {
        engine::LogWarning(std::string("Failed to save audio to cache: ") + error.what());
    }
}
void SongDataHandle::SaveNoteDataToCache(const SongInfo& songData, const Bytes& noteData) {
    try {
        SaveFile(noteData, GetNoteDataFileName(songData));
    } catch (const std::exception& error) {
        engine::LogWarning(std::string("Failed to save note data to cache: ") + error.what());
    }
}

bool SongDataHandle::IsNetworkReachable() { return engine::TheDevice().network != engine::Network::None; }

// ---------------------------------------------------------------- in memory
void SongDataHandle::Keep(const SongInfoRef& songData, ClipRef clip) {
    audioClipCache[songData->id] = clip;
    OnAudioLoaded(songData, clip);
}
SongDataHandle::ClipRef SongDataHandle::GetCachedAudioClip(const std::string& songId) const {
    const auto found = audioClipCache.find(songId);
    return found == audioClipCache.end() ? ClipRef() : found->second;
}
void SongDataHandle::RemoveFromCache(const std::string& songId) {
    if (const ClipRef clip = GetCachedAudioClip(songId)) clip->Destroy();
    audioClipCache.erase(songId);
}
void SongDataHandle::ClearAudioCache() {
    while (!audioClipCache.empty()) RemoveFromCache(std::string(audioClipCache.begin()->first));
}
void SongDataHandle::ForgetNoteData(const SongInfo& songData) const {
    if (IsNoteDataExistInLocal(songData)) engine::TheDataFolder().Delete(GetNoteDataFileName(songData));
}

// ---------------------------------------------------------------- files
std::string SongDataHandle::GetAudioFileName(const SongInfo& songData) {
    return CacheName(songData.id, songData.urlAudioFile, songData.versionAudioFile, "SongnameError = ");
}
std::string SongDataHandle::GetNoteDataFileName(const SongInfo& songData) {
    return CacheName(songData.id, songData.urlNoteData, songData.versionNoteData, "Note filename error = ");
}
std::string SongDataHandle::GetWritablePath(const std::string& fileName) {
    return fileName.empty() ? "" : engine::TheDataFolder().PathOf(fileName);
}
std::string SongDataHandle::GetLocalAudioFilePath(const SongInfo& songData) {
    return GetWritablePath(GetAudioFileName(songData));
}
bool SongDataHandle::IsFileExist(const std::string& fileName) {
    return !fileName.empty() && engine::TheDataFolder().Has(fileName);
}
std::optional<SongDataHandle::Bytes> SongDataHandle::LoadFile(const std::string& fileName, bool isAbsolutePath) {
    if (fileName.empty()) return {};
    const auto text = isAbsolutePath ? engine::TheFileWriter().Read(fileName) : engine::TheDataFolder().Read(fileName);
    return text ? std::optional(Bytes(text->begin(), text->end())) : std::nullopt;
}
void SongDataHandle::SaveFile(const std::optional<Bytes>& data, const std::string& fileName) {
    if (data && !fileName.empty()) engine::TheDataFolder().Write(fileName, {data->begin(), data->end()});
}

}  // namespace game::quillarc
