#pragma once
#include <deque>

#include "engine/base/events/Event.h"
#include "engine/time/Routine.h"
#include "game/kit/singletons/PlacedSingleton.h"
#include "game/safemode/tamborel/chart/FruitNoteData.h"

namespace engine {
class AudioSource;
class Clip;
}  // namespace engine

namespace game {
class ScaleToFill;
}

namespace game::tamborel {

class CameraShake;
class CameraShakeV2;
class FruitModeAudioManager;
class FruitTapEffectController;
class GameplayAudioDebug;
class GameplaySceneController;
class LaneController;
class LevelLoader;
class NotePrecisionLogic;
class PlayVFX;
class ScoreCounter;
class SpawnerController;
struct SongDataConfig;

// Plays a song of the fruit game: launches each fruit so that it lands on its beat, keeps the music in step, lights the
// sky, and remembers the best result.
class GameplayController final : public PlacedSingleton<GameplayController, SingletonHome::ActiveScene> {
public:
    template <class T>
    using Part = engine::Ref<T>;
    Part<SpawnerController> _spawnerController;
    Part<LaneController> _laneController;
    Part<GameplaySceneController> _sceneController;
    Part<CameraShake> _cameraShake;
    Part<CameraShakeV2> _cameraShakeV2;
    Part<LevelLoader> _levelLoader;
    Part<FruitModeAudioManager> _audioManager;
    Part<GameplayAudioDebug> _audioDebug;
    Part<ScoreCounter> _scoreCounter;
    Part<game::ScaleToFill> _scale;
    Part<FruitTapEffectController> _tapEffectController;
    Part<engine::AudioSource> _bgmTrack;
    Part<PlayVFX> _bgVFXController;

    engine::Event<float, engine::Vec3> OnNoteHit;  // seconds from the beat, and where
    engine::Event<> GameStartEvent, LoadGameplayEvent, GameEndEvent;

    bool LoadLevel(const SongDataConfig& model);  // false: it cannot be played, and the log says why
    void EndGame();
    static float GetSongScorePercent(const SongDataConfig& songModel);  // the best result, from 0 to 1
    void PlaySound(engine::Ref<engine::Clip> clip);
    void ShakeCamera();
    void FitBeach() const;  // scales the beach to fill the screen
    void CheckKeyboardInput();

    bool AutoPlay() const { return _autoPlay; }
    void SetAutoPlay(bool on) { _autoPlay = on; }
    bool IsPlaying() const { return _isPlaying; }
    float ElapsedTime() const { return _elapsedTime; }
    float NoteTravelTime() const { return _noteTravelTime; }
    int TotalLevelScore() const;

    DESCRIBED(GameplayController, _spawnerController, _laneController, _sceneController, _cameraShake, _cameraShakeV2,
              _levelLoader, _audioManager, _audioDebug, _scoreCounter, _scale, _tapEffectController, _bgmTrack,
              _bgVFXController, _noteTimeMultiplier, _noteTravelTime, _resyncAudioThreshold, _tickTime, _autoPlay)

protected:
    void OnCreated() override;
    void OnFirstFrame() override { FitBeach(); }
    void OnDestroyed() override;
    void OnAppFocused(bool focused) override;

private:
    void OnMidiParsed(const LevelMidiParseResult& result);
    void StartGame();
    engine::Routine GameLoop();
    engine::Routine BackgroundEffects();
    engine::Routine StartMusic(float delay);
    void Launch(const NoteDataRef& note);
    void CheckReSyncAudio();
    void SyncAudio();
    void SaveScore();

    float _noteTimeMultiplier = 2.5f;  // beats that a fruit flies
    float _noteTravelTime = 1.5f;      // the same in seconds at the song's tempo
    float _resyncAudioThreshold = 0.1f;
    float _tickTime = 0.4f;
    bool _autoPlay = false;

    float _elapsedTime = 0;
    std::vector<NoteDataRef> _noteData;
    std::deque<VFXNoteFrame> _vfxNoteFrames;
    engine::Ref<engine::Clip> _bgmClip;
    std::shared_ptr<NotePrecisionLogic> _notePrecisionLogic;
    bool _isPlaying = false;
};

}  // namespace game::tamborel
