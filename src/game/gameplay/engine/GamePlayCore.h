#pragma once
#include "game/gameplay/engine/HitBoxes.h"
#include "game/gameplay/engine/LaneChoice.h"
#include "game/gameplay/engine/ScrollSpeed.h"
#include "game/gameplay/engine/SongSound.h"
#include "game/gameplay/engine/TapRules.h"
#include "game/gameplay/engine/TileMoves.h"
#include "game/gameplay/engine/TileSpawner.h"
#include "game/gameplay/tiles/TileBase.h"
#include "game/kit/composition/SceneSignals.h"
#include "game/kit/container/Injected.h"
#include "game/kit/singletons/SceneSingleton.h"

namespace engine {
class AudioSource;
class BoxCollider;
class Camera;
class Clip;
class SpriteRenderer;
}  // namespace engine

namespace game {

class GamePlaySceneController;
class GameRewindHandler;
class IFeverModeController;
class IPostGameplayHandler;
class IShieldActivation;
class ITileOverlayProvider;
class ITileProvider;
class SignalBus;
struct OnLoseProcessContext;
struct PerfectLineSnapSignal;
struct SongEndEffectSignal;

// Plays a song. Tiles stand still; the rig with the camera, the lanes and the perfect line climbs over them at the
// song's speed. A song is played in rounds, each faster than the one before.
//
// Two clocks run in a round, both in game seconds: on the note clock (`elapsedTime`) a note of played time t is due at
// t / `CurrentScale()`; the round clock says how much of the round is over. Positions of the sound are game seconds
// times the scale.
//
//     core.SetTilePrefabs(tiles);  core.Setup(song, notes, clip);   // the field waits under the start tile
//     core.StartGame();                                             // which calls this when it is tapped
class GamePlayCore : public SingletonMono<GamePlayCore>,
                     public ICheckHitTile,
                     public Injected<GamePlayCore>,
                     public engine::IPointerDown {
public:
    using Vec3 = engine::Vec3;
    using Tiles = std::vector<engine::Ref<TileBase>>;
    static constexpr int MAX_LANE = 4;
    static constexpr float kLeadIn = 2.5f;  // seconds of empty field before the first note

    // --- events, raised at once, in the order subscribed
    engine::Event<> OnGameSetUp;
    engine::Event<> OnReadyToPlay;      // a song set up, or to be played anew, waits for its first tap
    engine::Event<int> OnGameStart;     // a round: its number, from 0
    engine::Event<> OnGameFirstStart;   // since the song was set up
    engine::Event<int> OnGameEndRound;  // its last tile is gone
    engine::Event<> OnEndGame;          // the round was stopped: over, quit or played anew
    engine::Event<> OnLoseGame;
    engine::Event<> OnContinueGame;
    engine::Event<TileBase&> OnGameEndTileGoOutOfScreen;  // lost: nobody hit this tile
    engine::Event<TileBase&, Vec3> OnGameEndClickWrong;   // lost: a tap beside the tile that was due, and where
    engine::Event<TileBase&, Vec3> OnTileHit_PointerDown;
    engine::Event<TileBase&, Vec3> OnTileHit_PointerUp;
    engine::Event<TileBase&, Vec3> OnTileHoldEvent;
    engine::Event<TileBase&> OnTileHit_Completed;
    engine::Event<TileBase&> OnFirstTileHit;      // of a round
    engine::Event<TileBase&, Vec3> OnTileMissed;  // where nothing can be lost
    engine::Event<TileBase&, Vec3> OnShieldHit_Completed;
    engine::Event<Vec3> OnBackgroundTapped;
    engine::Event<TileBase&> OnTile_Setup;
    engine::Event<TileBase&> OnRemoveTileForSync;     // the perfect line has moved, and left this one no room
    engine::Event<TileBase&> OnChangePosTileForSync;  // it moved with the perfect line
    engine::Event<> OnLaneSizeCalculated;
    engine::Event<float> OnChangeCurrentScale;
    engine::Event<float> OnAudioStart;  // position in the song
    engine::Event<> OnAudioResume;
    engine::Event<> OnAudioPause;
    engine::Event<float> OnAudioSeek;

    // --- the scene
    engine::Ref<engine::Camera> cam;                       // its parent is the rig
    engine::Ref<engine::Entity> left, right, top, bottom;  // edges of the screen
    engine::Ref<engine::Entity> syncLine, perfectLine;     // notes are timed to the first, judged by the second
    engine::Ref<engine::BoxCollider> backCollider;         // below this object: the taps that no tile takes
    engine::Ref<engine::AudioSource> source;               // of the song
    engine::Ref<engine::SpriteRenderer> noteResume;        // invites to go on after an interruption
    engine::Ref<engine::Entity> uiBoost, tutorialObj;      // hidden in play; seen in a forced tutorial
    engine::Ref<ITileProvider> TileProvider;               // this one and the next three register themselves
    engine::Ref<ITileOverlayProvider> TileOverlayProvider;
    engine::Ref<IShieldActivation> shield;
    engine::Ref<IFeverModeController> fever;

    void Construct(SignalBus* signalBus, IPostGameplayHandler* postGameplayHandler);

    // --- a song
    void SetTilePrefabs(Tiles& tilePrefabs);
    void Setup(std::shared_ptr<ConfigSongDataItem> song, NoteList notes, engine::Ref<engine::Clip> clip,
               NoteList notesTut = {});
    const ConfigSongDataItem& Song() const { return *song_; }
    const NoteList& noteDatas() const { return notes_; }
    const NoteList& noteDatasTutorial() const { return notesTut_; }  // kept, not played
    const std::vector<TimedMood>& MoodMap() const { return moodMap_; }

    // --- its rounds
    bool StartGame();  // false when one is running, or there is nothing to play
    void Stop();
    void RestartLoop();  // the next round, faster
    void ReplayGame();   // from the beginning
    bool SkipOneLoop();  // it plays itself, five times as fast
    void QuitGame();
    void FakeDieOnline();
    void SkipTutorial();
    void ReloadTileSet();
    void CleanUpTiles();

    // --- its sound
    void Pause();
    void Resume(TileBase* tile = nullptr);
    void UnPauseInterup();
    void ShowResumeNote();
    engine::Routine SeekAudioToFirstNote(double wait);  // after so many seconds
    SongSound& Sound() { return sound_; }

    // --- touches, losing and going on
    bool ShoudBeCountAsHit(const TileBase& tile, Vec3) const override { return taps_.ShoudBeCountAsHit(tile); }
    void OnPointerDown(const engine::PointerEvent& event) override;  // on the background
    void Continue();
    void SetRewindContext(const OnLoseProcessContext& context);
    void StartRewind();
    void ActivateShield() { taps_.justFinishContinue = true; }  // with the first press of a play that goes on
    void ShowQuitShield();
    void PlaySkipEffect();  // where the scene has one
    void StartWaitingForStartShield(engine::Ref<TileBase> lowestTile);
    void CheckFeverModeCond();
    TapRules& Taps() { return taps_; }

    // --- tiles
    void SpawnNewTiles() { spawner_.SpawnNewTiles(); }
    void ReuseTile(TileBase& tile);
    void OnTileSetup(TileBase& tile);
    TileSpawner& Spawner() { return spawner_; }
    LaneChoice& Lanes() { return lanes_; }
    TileMoves& Moves() { return moves_; }
    Tiles GetActiveTilesByType(NoteDataType type) const;

    // --- the field
    void AlignTiles();
    float GetXByLane(int lane) const;
    void CalculateHitBox();
    const HitBoxes& HitBox() const { return hitBoxes_; }
    ScrollSpeed& Speed() { return speed_; }
    engine::Entity& Rig() const { return *rig_; }
    float getDistantPerfect() const;  // from the line, for each judgement
    float getDistantGreat() const;
    float getDistantGood() const;
    // How good a hit is when the tile's middle is so far from the line. A `margin` widens each judgement.
    HitPrecision Judge(float distance, float margin = 0) const;

    // --- questions
    float CurrentScale() const { return speed_.scale; }
    void SetCurrentScale(float scale);
    void SetCurrentScale(const std::string& text);  // as developers type it
    float DelaySync() const { return sound_.DelaySync; }
    bool IsInFeverMode() const;
    bool GetVFXState(VfxId id) const;
    void SetVFXState(VfxId id, bool on) { vfxStates_[id] = on; }
    static bool HasStalled();  // the machine stood still lately, and the tiles are behind the song
    bool IsFirstLoop() const { return currentLoop < 1; }
    bool IsPausedByInterupt() const { return !isPlaying && isPausedByInterupt; }
    bool isActiveShield() const;
    bool IsReviveTileShowing() const;
    bool CanShowBanner() const;
    bool IsLastNoteOfSong() const { return spawner_.IsLastNoteOfSong(); }
    bool IsItBigTile() const;
    int GetSongCompletionPercentage() const;
    GamePlaySceneController* SceneController() const { return sceneController_.Get(); }
    SignalBus* Signals() const { return signalBus_; }

    // --- the round
    Tiles activeTiles;                          // oldest first
    Tiles notesToRemove;                        // go back to the provider with this frame
    double elapsedTime = 0;                     // note clock; a float would drift within a song
    float accumulatedDeltaTimeCurrentLoop = 0;  // round clock
    float currentAudioLength = 0;               // of the round
    float endLoopTime = 0;                      // seconds that the round goes on after its sound
    float currentCameraSpeed = 1.03125f;        // units a second
    float tileSizeX = 0, tileSizeY = 0;         // a lane's width, a short tile's height
    int currentLoop = 0;
    int countMaxActiveTiles = 18;
    bool isPlaying = false;
    bool isEnded = false;  // lost, or over: taps mean nothing
    bool isAutoPlay = false;
    bool noteStartClicked = false;
    bool isPausedByInterupt = false;
    bool isEndLastTile = false;
    bool isTutorialDone = false;
    bool abtestShield = false;  // this play has a shield
    bool newShieldGameplay = false;
    bool lockTap = false;  // tiles take no presses
    bool showBannerWhenStart = false;
    bool IsSkipping = false;
    bool IsFreeReviveSongRace = false;

    DESCRIBED(GamePlayCore, cam, left, right, top, bottom, syncLine, perfectLine, backCollider, source, noteResume,
              uiBoost, tutorialObj, OnReadyToPlay, OnGameStart)

private:
    void OnCreated() override;
    void OnEnabled() override;
    void OnFirstFrame() override;
    void OnFrame() override;
    void OnDisabled() override;
    void OnAppPaused() override;
    void OnAppResumed() override;

    void OnSongEndEffectSignal(const SongEndEffectSignal& signal);
    void OnPerfectLineSnap(const PerfectLineSnapSignal& signal);

    void OnFocusLost();
    void WaitOutStall();
    void StartClocks();
    void ProcessFirstStart();
    void Scroll(float deltaTime);
    void UpdateActiveTiles(float deltaTime);
    void RecycleTiles();
    void EndLastTile();
    float RoundLength() const;
    bool IsRoundComplete() const;
    void EndRound();
    engine::Routine WaitEffectThenNextLoop();

    engine::Ref<engine::Entity> rig_;
    Vec3 initialCameraPosition_{0};
    double restOfWay_ = 0;  // that the rig still has to climb
    float previousPerfectLineY_ = 0;
    std::shared_ptr<ConfigSongDataItem> song_;
    NoteList notes_, notesTut_;
    std::vector<TimedMood> moodMap_;
    std::map<VfxId, bool> vfxStates_;
    bool isEffectPlaying_ = false;
    bool didFirstStartProcessed_ = false;

    HitBoxes hitBoxes_;
    ScrollSpeed speed_;
    LaneChoice lanes_;
    TileSpawner spawner_{*this};
    TileMoves moves_{*this};
    SongSound sound_{*this};
    TapRules taps_{*this};
    std::shared_ptr<GameRewindHandler> rewindHandler_;
    engine::Ref<GamePlaySceneController> sceneController_;
    SignalBus* signalBus_ = nullptr;
    IPostGameplayHandler* postGameplayHandler_ = nullptr;
};

}  // namespace game
