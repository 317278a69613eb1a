#pragma once
#include "engine/time/Task.h"
#include "game/kit/singletons/SceneSingleton.h"

namespace engine {
class Clip;
}

namespace game {

struct ConfigSongDataItem;

// How far a song that is tried out has come.
struct PreviewTypeCallBack {
    int id = -1;
    float progress = 0;
};

// Lets the player hear a song before playing it: one at a time, over and over. Cards follow it by OnStopPreview,
// OnProgressPreview (a PreviewTypeCallBack), OnPlayPreview and FailToLoadPreview (the song's id).
class PlaySongPreviewManager : public MonoSingleton<PlaySongPreviewManager> {
public:
    using SongPtr = std::shared_ptr<ConfigSongDataItem>;
    using Completed = engine::Delegate<void(const SongPtr&, engine::Ref<engine::Clip>)>;
    using Failed = engine::Delegate<void(const SongPtr&)>;  // null: given up, as the player went elsewhere
    // Whether the card or screen that alone can stop a song is still there. When it has gone, whatever took it away,
    // the song ends and the music comes back.
    using CanStop = engine::Delegate<bool()>;
    static constexpr int MAX_SOURCE_FOR_DOWNLOAD = 10;

    // Asking for what already loads or plays ends it, with a failure.
    void PlayPreview(const SongPtr& song, Completed onComplete = {}, Failed onFail = {});
    void PlayPreview(const SongPtr& song, CanStop canStop);
    // What a screen starts by itself, unless it is heard already. Who has switched music off hears only what they tap.
    void PlayUnasked(const SongPtr& song, CanStop canStop = {});
    void EndWith(CanStop canStop);  // replaces the condition, when another card now shows the same song
    static CanStop WhileActive(const engine::Component& screen);
    void PlayFirstSongAsPreview();
    bool IsSongPlaying(int id, const std::string& zrmid) const;
    bool HasFailed(const ConfigSongDataItem& song) const;  // it was asked for last, and could not be had
    bool HasSong() const { return idSongPlay_ > 0 || !zrmid_.empty(); }
    // Whether a song is tried out; otherwise the menus' music is heard.
    bool IsTryingOut() const { return isTriedOut_; }
    void StopPreview();
    void StopPreviewById(int id, const std::string& zrmid);
    void Reset();   // the music comes back
    void Forget();  // for callers that have stopped all music themselves
    void ClearCurrentPreviewClip();
    float SetPreviewVolume(float volume);  // only for the song that is heard now; the next one begins at 1

    void SetID(int id, std::string zrmid);  // says which song is heard
    int idSongPlay() const { return idSongPlay_; }

    DESCRIBED(PlaySongPreviewManager)

private:
    void OnFrame() override;
    engine::Task<> LoadAndPlay(SongPtr song, Completed onComplete, Failed onFail);
    void defaultLoadComplete(const SongPtr& song, engine::Ref<engine::Clip> clip);
    void defaultLoadFail(const SongPtr& song);
    void ResetSong();

    int idSongPlay_ = 0;
    std::string zrmid_;
    std::string failed_;  // the id of a song that could not be had, until another is asked for
    bool isTriedOut_ = false;
    std::optional<CanStop> canStop_;  // none: it plays until another begins
    float previewVolume_ = 1;
    int currSource_ = 0;  // loads under way
    engine::Ref<engine::Clip> currentPreviewClip_;
};

}  // namespace game
