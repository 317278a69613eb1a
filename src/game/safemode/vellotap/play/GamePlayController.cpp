#include "game/safemode/vellotap/play/GamePlayController.h"

#include "engine/base/Log.h"
#include "engine/input/Input.h"
#include "engine/time/Clock.h"
#include "engine/ui/Canvas.h"
#include "game/safemode/vellotap/audio/AudioManager.h"
#include "game/safemode/vellotap/audio/MusicPlayer.h"
#include "game/safemode/vellotap/audio/SFXNameConfig.h"
#include "game/safemode/vellotap/data/CoreData.h"
#include "game/safemode/vellotap/data/GlobalConfig.h"
#include "game/safemode/vellotap/data/SongListManager.h"
#include "game/safemode/vellotap/data/VellotapCounter.h"
#include "game/safemode/vellotap/lesson/TutorialController.h"
#include "game/safemode/vellotap/menu/PopupRevive.h"
#include "game/safemode/vellotap/menu/TapRevive.h"
#include "game/safemode/vellotap/notes/NoteManager.h"
#include "game/safemode/vellotap/notes/ObjectPoolManager.h"
#include "game/safemode/vellotap/play/CameraZoomEffect.h"
#include "game/safemode/vellotap/play/UIGamePlay.h"
#include "game/safemode/vellotap/popups/UISupport.h"
#include "game/safemode/vellotap/start/SceneLoader.h"

namespace game::vellotap {

using Sounds = SFXNameConfig::Default;
constexpr int kLife = 3, kRevives = 3;

void GamePlayController::OnCreated() {
    // Instance() makes a controller when there is none. Outside of a play it must not stay.
    if (!SceneLoader::IsOpen(SafeModeSceneName::SafeMode_Vellotap_Gameplay)) engine::Destroy(Owner());
}
void GamePlayController::OnEnabled() {
    GameEvents& events = GameEvents::Instance();
    Listen(events.OnNoteHit, {this, &GamePlayController::HandleNoteHit});
    Listen(events.OnTapToPlay, {this, &GamePlayController::HandleTapToPlay});
    Listen(events.OnRevive, {this, &GamePlayController::Revive});
}
void GamePlayController::OnDisabled() { StopListening(); }

// ---------------------------------------------------------------- before the song
engine::Routine GamePlayController::PrepareGame() {
    if (std::exchange(_isPrepareGame, true)) co_return;
    if (const SongRef song = SongListManager::songDataCurrent()) _speed = song->Speed;
    if (_canvas) _widthCanvas = engine::RectBox::Need(_canvas->Owner()).Width();
    HandleNotesWithLatency(NoteManager::Instance().GetNotes(), 0.1f);
    _notesData = NoteManager::Instance().GetNotes();  // shares its notes with the line above, which has moved them
    _noteSignal = NoteManager::Instance().GetNoteSignal();
    SetDistanceSpawnRoot(std::abs(TapLine().y - _objectPoolManager->_spawnNoteParent->Position().y));
    _timeToPerfectZone = _distanceSpawnRoot / _speed;
    InitData();
    co_await engine::Seconds(1);
    Start(_uiGamePlay->ActiveReadyGo());
    co_await AudioManager::Instance().PlaySFXByNameAsync(Sounds::READY_GO);
    co_await engine::Seconds(0.1);
    StartGame();
}

void GamePlayController::HandleNotesWithLatency(MidiParser::Notes& notes, float latency) {
    for (const NoteRef& note : notes) note->time += latency;
}

void GamePlayController::InitData() {
    _uiGamePlay->GetScoreModel()->Reset();
    _playerHealthModel = std::make_shared<PlayerHealthModel>(kLife);
    _playerHealthPresenter = std::make_unique<PlayerHealthPresenter>(_playerHealthModel, _playerHealthView);
    _playerHealthPresenter->OnActionHealthChanged += {this, &GamePlayController::OnHealthChanged};
    MusicPlayer::Instance().ResetMusic();
    _spawnID = -1;
    VellotapCounter::Instance().timePlayed = 0;
    for (int i = 0; i < _maxTile; ++i) SpawnNote();
}

void GamePlayController::StartGame() {
    _isPlaying = true;
    _isSongStartTriggered = false;
    engine::Log("[Vellotap] The song begins");
    MusicPlayer::Instance().PlayMusic(false, false, 1, 1);
}

void GamePlayController::SpawnNote() {
    if (++_spawnID >= static_cast<int>(_notesData.size())) return;
    const NoteRef& note = _notesData[static_cast<std::size_t>(_spawnID)];
    _objectPoolManager->GetNote(note->type, note->bezierType != BezierType::Straight).Setup(note);
}

// ---------------------------------------------------------------- the song
void GamePlayController::OnFrame() {
    if (!_isPlaying) return;
    float& time = VellotapCounter::Instance().timePlayed;
    time += engine::TheClock().delta;
    FollowFirstTouch();
    if (!ThePlayer().IsDoneTutorial && _stepTutorial < _noteSignal.size() &&
        time >= _noteSignal[_stepTutorial].TimeAppear) {
        _tutorialController->SetStepTutorial(static_cast<int>(++_stepTutorial));
    }
    if (time < MusicPlayer::Instance().GetMusicLength()) return;
    _isPlaying = false;
    Start(EndSong());
}

bool GamePlayController::IsFirstTouch() {
    const auto& touches = engine::TheInput().Touches();
    return std::ranges::find(touches, engine::TouchPhase::Began, &engine::Touch::phase) != touches.end();
}
void GamePlayController::FollowFirstTouch() {
    if (!_isSongStartTriggered && IsFirstTouch()) {
        _isSongStartTriggered = true;
        _timePlayAfterTap = 0;
    }
    if (!_isSongStartTriggered) return;
    _timePlayAfterTap += engine::TheClock().delta;
    if (_timePlayAfterTap <= 15 || std::exchange(_isMEStartTriggered, true)) return;
    if (!ThePlayer().IsDoneTutorial) VellotapCounter::Instance().song_play_type = SongPlayType::tutorial;
}

engine::Routine GamePlayController::EndSong() {
    MusicPlayer::Instance().StopMusic(1);
    co_await AudioManager::Instance().PlaySFXByNameAsync(Sounds::END_SONG);
    AudioManager::Instance().PlaySfxEndGame(_uiGamePlay->GetScoreModel()->MissCount == 0);
    _uiGamePlay->ShowEndText();
    co_await engine::Seconds(1.5);
    ShowResult(true);
}

// ---------------------------------------------------------------- judgements
void GamePlayController::HandleNoteHit(NoteResult result, int damage, engine::Vec3 position, const NoteRef& note,
                                       engine::Ref<engine::Sprite> sprite) {
    _uiGamePlay->GetScorePresenter().OnNoteHit(result);
    if (result == NoteResult::ResetCombo) return;
    if (result == NoteResult::Miss) {
        AudioManager::Instance().PlaySfxMiss();
        if (ThePlayer().IsDoneTutorial) {
            _uiGamePlay->MinusHp(damage);
            _playerHealthPresenter->TakeDamage(damage);
        }
        GameEvents::Instance().OnStateChanged({CharacterState2::hit, false, 0.4f, true, {0, 0, 0}, false, 1});
        _cameraZoomEffect->MissNoteFeedback();
        _lastComboMilestone = 0;
    } else if (sprite) {
        _objectPoolManager->GetNoteHitFly().OnHit({position.x, position.y}, *note, sprite);
        _objectPoolManager->PlayStars(position);
    }
    EffectFade& effect = _objectPoolManager->GetEffectFade();
    effect.PlayEffect(_sprites[result], position);
    Start(ReturnToPool(effect));
    if (!_notesData.empty() && note == _notesData.back()) _isLastNoteTriggered = true;
}
engine::Routine GamePlayController::ReturnToPool(engine::Ref<EffectFade> effect) {
    co_await engine::Seconds(1);
    _objectPoolManager->ReturnEffectFade(*effect);
}

// ---------------------------------------------------------------- life
void GamePlayController::HealHP() { _playerHealthPresenter->Heal(5); }

void GamePlayController::OnHealthChanged(int life) {
    if (life >= 1 || !_isPlaying) return;  // several notes may be missed in one frame
    MusicPlayer::Instance().PauseMusic(1);
    _isPlaying = false;
    if (!ThePlayer().IsDoneTutorial) Revive();
    else if (_countRevive < kRevives) ShowRevive();
    else ShowResult(false);
}

engine::Task<> GamePlayController::ShowRevive() {
    _isShowPopup = true;
    ++_countRevive;
    if (_tutorialController) _tutorialController->ShowHands(!ThePlayer().IsDoneTutorial);
    const int changes = SceneLoader::Changes();
    const auto popup = co_await UISupport::CreatePopup<PopupRevive>("Popups", UISupport::PopupParent());
    if (popup) popup->_scoreModel = _uiGamePlay->GetScoreModel();
    else if (changes == SceneLoader::Changes()) ShowResult(false);  // without the popup nobody could go on
}

engine::Task<> GamePlayController::ReviveLater() {
    _isShowPopup = true;
    GameEvents::Instance().OnLoseGame();
    _playerHealthPresenter->Heal(kLife);
    const int changes = SceneLoader::Changes();
    const auto popup = co_await UISupport::CreatePopup<TapRevive>("Popups", UISupport::PopupParent());
    if (!popup && changes == SceneLoader::Changes()) HandleTapToPlay();
}

engine::Routine GamePlayController::GoOn() {
    Start(_uiGamePlay->PlayCountdown());
    co_await AudioManager::Instance().PlaySFXByNameAsync(Sounds::ONE_TWO_THREE);
    _isPlaying = true;
    _isShowPopup = false;
    MusicPlayer::Instance().ResumeMusic(1);
}

// ---------------------------------------------------------------- leaving
void GamePlayController::ShowResult(bool isWin) {
    _isShowPopup = true;
    GlobalConfig::Instance().scoreModel = _uiGamePlay->GetScoreModel();
    GlobalConfig::Instance().isWin = isWin;
    SceneLoader::LoadScene(SafeModeSceneName::SafeMode_Vellotap_Result, StateLoading::Loading);
}
void GamePlayController::BackHome() {
    ThePlayer().IsDoneTutorial = true;
    CoreData::instanceSafe().SaveAllData(true);
    _isPlaying = false;
    SceneLoader::LoadScene(SafeModeSceneName::SafeMode_Vellotap_Home, StateLoading::Loading);
}

}  // namespace game::vellotap
