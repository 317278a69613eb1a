#pragma once
#include "engine/scene/Component.h"
#include "engine/web/WebRequest.h"
#include "game/safemode/quillarc/songs/SongInfo.h"

namespace game::quillarc {

// Brings a song's recording and chart, from the files of earlier downloads or from the server. Files stay for later
// runs, decoded recordings as long as this.
class SongDataHandle final : public engine::Component {
public:
    using Bytes = std::vector<std::uint8_t>;
    using ClipRef = engine::Ref<engine::Clip>;
    using OnProgress = engine::Delegate<void(float)>;  // 0 to 1, while it downloads

    engine::Event<const SongInfoRef&, const ClipRef&> OnAudioLoaded;  // not when it was in memory
    engine::Event<const SongInfoRef&, const Bytes&> OnMidiLoaded;
    engine::Event<const std::string&> OnError;

    // These throw when the file cannot be had; the exception says why.
    engine::Task<ClipRef> LoadAudioClipAsync(SongInfoRef songData, OnProgress onProgress = {},
                                             engine::CancelToken token = {});
    engine::Task<Bytes> LoadNoteDataAsync(SongInfoRef songData, OnProgress onProgress = {},
                                          engine::CancelToken token = {});
    void LoadAudioClip(const SongInfoRef& songData);  // preloads the recording into memory
    void LoadNoteData(const SongInfoRef& songData);   // preloads the chart into its file

    bool IsAudioExistInLocal(const SongInfo& songData) const { return IsFileExist(GetAudioFileName(songData)); }
    bool IsNoteDataExistInLocal(const SongInfo& songData) const { return IsFileExist(GetNoteDataFileName(songData)); }
    static std::string GetLocalAudioFilePath(const SongInfo& songData);
    static bool IsNetworkReachable();

    ClipRef GetCachedAudioClip(const std::string& songId) const;
    void RemoveFromCache(const std::string& songId);
    void ClearAudioCache();                               // files stay
    void ForgetNoteData(const SongInfo& songData) const;  // a chart that turned out damaged is downloaded anew

    // --- files
    static std::string GetAudioFileName(const SongInfo& songData);  // empty without an id or an address
    static std::string GetNoteDataFileName(const SongInfo& songData);
    static std::string GetWritablePath(const std::string& fileName);
    static bool IsFileExist(const std::string& fileName);
    static std::optional<Bytes> LoadFile(const std::string& fileName, bool isAbsolutePath = false);
    static void SaveFile(const std::optional<Bytes>& data, const std::string& fileName);
    static void SaveAudioToCache(const SongInfo& songData, const Bytes& audioData);
    static void SaveNoteDataToCache(const SongInfo& songData, const Bytes& noteData);
    DESCRIBED(SongDataHandle)

private:
    struct Kind;  // recordings and charts differ in their texts
    void OnDestroyed() override { ClearAudioCache(); }
    engine::Task<ClipRef> LoadAudioClipInternalAsync(SongInfoRef songData, OnProgress onProgress,
                                                     engine::CancelToken token);
    engine::Task<Bytes> LoadNoteDataInternalAsync(SongInfoRef songData, OnProgress onProgress,
                                                  engine::CancelToken token);
    engine::Task<ClipRef> LoadAudioClipFromLocalAsync(SongInfoRef songData, engine::CancelToken token);
    static Bytes LoadNoteDataFromLocal(const SongInfo& songData);
    // Tries until `accept`, which throws for what makes no sense, has taken an answer.
    engine::Task<> Download(std::string url, Kind kind, OnProgress onProgress,
                            std::function<void(engine::WebRequest&)> accept, engine::CancelToken token);
    void Keep(const SongInfoRef& songData, ClipRef clip);
    std::runtime_error Failed(const char* what, const std::exception& error) const;

    std::map<std::string, ClipRef> audioClipCache;  // by song
};

}  // namespace game::quillarc
