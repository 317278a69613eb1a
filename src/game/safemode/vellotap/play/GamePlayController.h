#pragma once
#include "game/kit/signals/Listening.h"
#include "game/kit/singletons/SceneSingleton.h"
#include "game/safemode/vellotap/charts/MidiParser.h"
#include "game/safemode/vellotap/effects/EffectFade.h"
#include "game/safemode/vellotap/play/GameEvents.h"
#include "game/safemode/vellotap/play/PlayerHealth.h"

namespace engine {
class Canvas;
}

namespace game::vellotap {

class CameraZoomEffect;
class ComboCameraZoom;
class ObjectPoolManager;
class PlayerHealthView;
class TutorialController;
class UIGamePlay;

// One play of a song: counts its clock, sends the notes off, and answers every judgement until the song or the player's
// life is over. The clock adds up the frames and is never set right: music and notes both count a long frame in full.
class GamePlayController final : public MonoSingleton<GamePlayController>, protected Listening {
public:
    engine::Ref<engine::Entity> _tapInput;  // stands on the tap line
    engine::Ref<ObjectPoolManager> _objectPoolManager;
    std::map<NoteResult, engine::Ref<engine::Sprite>> _sprites;  // pictures of the judgements
    engine::Ref<TutorialController> _tutorialController;
    engine::Ref<engine::Canvas> _canvas;
    engine::Ref<CameraZoomEffect> _cameraZoomEffect;
    engine::Ref<ComboCameraZoom> _comboCameraEffect;
    engine::Ref<engine::Entity> _objTutorial;
    engine::Ref<UIGamePlay> _uiGamePlay;
    engine::Ref<PlayerHealthView> _playerHealthView;
    float _timePlay = 0;
    bool IsAutoPlay = false;  // the lesson shows how to play

    bool IsPlaying() const { return _isPlaying; }
    bool IsShowPopup() const { return _isShowPopup; }
    float Speed() const { return _speed; }
    float TimePlay() const { return _timePlay; }
    int SpawnID() const { return _spawnID; }
    const MidiParser::Notes& NotesData() const { return _notesData; }
    float TimeToPerfectZone() const { return _timeToPerfectZone; }
    float DistanceSpawnRoot() const { return _distanceSpawnRoot; }
    void SetDistanceSpawnRoot(float distance) {
        if (distance > 0) _distanceSpawnRoot = distance;
    }
    engine::Vec3 TapLine() const { return _tapInput->Position(); }
    ObjectPoolManager& Pools() const { return *_objectPoolManager; }
    CameraZoomEffect& CameraZoom() const { return *_cameraZoomEffect; }
    UIGamePlay& UI() const { return *_uiGamePlay; }
    TutorialController* Lesson() const { return _tutorialController.Get(); }

    void SpawnNote();  // the next of the chart
    void HealHP();
    void BackHome();
    static void HandleNotesWithLatency(MidiParser::Notes& notes, float latency);
    DESCRIBED(GamePlayController, _tapInput, _objectPoolManager, _sprites, _tutorialController, _canvas,
              _cameraZoomEffect, _comboCameraEffect, _objTutorial, _uiGamePlay, _playerHealthView, _timePlay, BackHome)

private:
    void OnCreated() override;
    void OnEnabled() override;
    void OnFirstFrame() override { Start(PrepareGame()); }
    void OnFrame() override;
    void OnDisabled() override;

    engine::Routine PrepareGame();
    void InitData();
    void StartGame();
    void FollowFirstTouch();
    static bool IsFirstTouch();
    engine::Routine EndSong();

    void HandleNoteHit(NoteResult result, int damage, engine::Vec3 position, const NoteRef& note,
                       engine::Ref<engine::Sprite> sprite);
    engine::Routine ReturnToPool(engine::Ref<EffectFade> effect);
    void OnHealthChanged(int life);
    engine::Task<> ShowRevive();
    void Revive() { ReviveLater(); }
    engine::Task<> ReviveLater();
    void HandleTapToPlay() { Start(GoOn()); }
    engine::Routine GoOn();
    void ShowResult(bool isWin);

    float _speed = 4;  // how fast the notes come, in units a second
    int _spawnID = -1, _maxTile = 15;
    MidiParser::Notes _notesData;
    std::vector<NoteEntry> _noteSignal;
    float _distanceSpawnRoot = 0, _timeToPerfectZone = 0, _widthCanvas = 0;
    bool _isPlaying = false, _isPrepareGame = false, _isShowPopup = false;
    std::size_t _stepTutorial = 0;
    int _countRevive = 0;
    bool _isSongStartTriggered = false, _isMEStartTriggered = false, _isLastNoteTriggered = false;
    float _timePlayAfterTap = 0;
    int _lastComboMilestone = 0;
    std::shared_ptr<PlayerHealthModel> _playerHealthModel;
    std::unique_ptr<PlayerHealthPresenter> _playerHealthPresenter;
};

}  // namespace game::vellotap
