#pragma once
#include "engine/scene/Component.h"
#include "game/assets/LoadingStatus.h"
#include "game/charts/NoteData.h"
#include "game/kit/container/Injected.h"

namespace engine {
class Clip;
}

namespace game {

class CosmeticController;
class LevelLoader2;
class ShaderPrewarmer;
class SignalBus;
struct ConfigSongDataItem;
struct Message;
struct MidiParsedSignal;

// Waits for all that a play needs: the song, the theme, the shaders of the song's tiles and, in a tutorial with phases,
// the tutorial's song. They come in any order, and whichever is last leads on.
class PlayLoading : public engine::Component, public Injected<PlayLoading> {
public:
    using SongPtr = std::shared_ptr<ConfigSongDataItem>;

    engine::Ref<LevelLoader2> levelLoader;
    engine::Ref<CosmeticController> cosmetics;
    float loadSongWeight = 0.4f;  // the song's share of the progress; the rest is the theme's

    engine::Event<float, const std::string&, bool> OnInfo;  // percent, what to tell the player, whether it has failed
    engine::Event<> OnReady;                                // once

    void Construct(SignalBus* signalBus, ShaderPrewarmer* shaderPrewarmer) {
        signalBus_ = signalBus;
        shaderPrewarmer_ = shaderPrewarmer;
    }
    void Begin(SongPtr song);
    void Retry();  // the theme, and the song if that has failed
    bool IsDone() const { return isDone_; }

    NoteList notesData, notesDataTut;
    engine::Ref<engine::Clip> clip, clipTut;  // without one, the native player has the song open

    DESCRIBED(PlayLoading, levelLoader, cosmetics, loadSongWeight)

private:
    void OnCreated() override;

    void LoadSong();
    engine::Routine LoadSongAfterPredownload();  // when that is done, or has had its time
    void OnPredownloadDone(const Message& message);
    void LoadSong_OnProgress(float progress);
    void LoadSong_UpdateStatus(bool isProcessing, const std::string& info);
    void LoadSong_OnError(const std::string& error);
    void LoadSong_OnComplete(const NoteList& notes, const SongPtr& song, engine::Ref<engine::Clip> songClip);
    void CountFromStart(const NoteList& notes) const;
    void LogResult(const char* result) const;
    void LoadTheme() const;
    void LoadSongTutorial();
    void OnMidiParsed(const MidiParsedSignal& signal);
    engine::Task<> WaitForShaderPrewarm(engine::Task<> prewarm);

    void UpdateProgress();
    void TellProgress(bool isError);
    void UpdateError(const std::string& error);
    void UpdateComplete();
    engine::Task<> CompleteLater();

    SignalBus* signalBus_ = nullptr;
    ShaderPrewarmer* shaderPrewarmer_ = nullptr;
    SongPtr song_;
    engine::Ref<LevelLoader2> levelLoaderTut_;  // while it is waited for
    LoadingStatus songLdState_ = LoadingStatus::Idle;
    float songProgress_ = 0, currentPercent_ = 0;
    std::string currentMessage_;
    double startLoadingTime_ = 0;
    float waitTimer = 0;
    int songRetryLoadCount_ = 0;
    bool isShaderPrewarmDone_ = true, isScenePastFirstFrame_ = false, isDone_ = false;
};

}  // namespace game
