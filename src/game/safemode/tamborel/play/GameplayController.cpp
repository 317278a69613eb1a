#include "game/safemode/tamborel/play/GameplayController.h"

#include <fmt/format.h>

#include "engine/base/Log.h"
#include "engine/base/math/Random.h"
#include "engine/files/Preferences.h"
#include "engine/input/Input.h"
#include "engine/sound/AudioSource.h"
#include "engine/sound/Sound.h"
#include "engine/time/Clock.h"
#include "game/safemode/tamborel/chart/FruitModeMidiParser.h"
#include "game/safemode/tamborel/effects/CameraShake.h"
#include "game/safemode/tamborel/effects/CameraShakeV2.h"
#include "game/safemode/tamborel/effects/GameplayAudioDebug.h"
#include "game/safemode/tamborel/effects/PlayVFX.h"
#include "game/safemode/tamborel/field/FruitNote.h"
#include "game/safemode/tamborel/field/LaneController.h"
#include "game/safemode/tamborel/field/SpawnerController.h"
#include "game/safemode/tamborel/menu/FruitModeAudioManager.h"
#include "game/safemode/tamborel/menu/GameplaySceneController.h"
#include "game/safemode/tamborel/play/LevelLoader.h"
#include "game/safemode/tamborel/play/NotePrecisionLogic.h"
#include "game/safemode/tamborel/play/ScoreCounter.h"
#include "game/themes/backgrounds/ScaleToFill.h"

namespace game::tamborel {
namespace {

constexpr float kAfterTheLastFruit = 6.5f;  // seconds, once it has landed

std::string ScoreKey(const SongDataConfig& song) {
    return fmt::format("SafeModeFruitData-Score-{0}-{1}", song.ID, song.Name);
}

}  // namespace

void GameplayController::OnCreated() {
    PlacedSingleton::OnCreated();
    if (!IsInstance()) return;
    if (_cameraShake) _cameraShake->SetDuration(_tickTime);
    _notePrecisionLogic = std::make_shared<NotePrecisionLogic>(*this, _tapEffectController);
    _levelLoader->OnMidiParsed += {this, &GameplayController::OnMidiParsed};
}
// The beach fills the screen. What is too high is cut off below, so that the lanterns hang from the top.
void GameplayController::FitBeach() const {
    constexpr float kLowest = 2.4f;  // or the drums would stand in the sea
    if (!_scale) return;
    _scale->Scale();
    engine::Entity& beach = _scale->Owner();
    const float lower = std::clamp((_scale->bounds.y - _scale->sizeViewPort.y) / 2, 0.0f, kLowest);
    beach.SetPosition(beach.Position() - engine::Vec3(0, lower, 0));
}
void GameplayController::OnDestroyed() {
    if (_notePrecisionLogic) _notePrecisionLogic->Dispose();
}

int GameplayController::TotalLevelScore() const { return _levelLoader ? _levelLoader->TotalLevelScore : 0; }

// ---------------------------------------------------------------- begin and end
bool GameplayController::LoadLevel(const SongDataConfig& model) {
    if (_isPlaying) return false;  // two songs would run at once
    _levelLoader->LoadLevel(model);
    if (!_isPlaying) return false;
    LoadGameplayEvent();
    return true;
}

void GameplayController::OnMidiParsed(const LevelMidiParseResult& result) {
    _noteData = result.NoteData;
    _vfxNoteFrames.assign(result.VFXNoteFrames.begin(), result.VFXNoteFrames.end());
    _bgmClip = _levelLoader->CurrentSongDataConfig.Audio;
    _noteTravelTime = _noteTimeMultiplier * 60 / static_cast<float>(FruitModeMidiParser::BPM());
    StartGame();
}

void GameplayController::StartGame() {
    _isPlaying = true;
    _scoreCounter->Reset();
    _bgmTrack->SetClip(_bgmClip);
    Start(GameLoop());
    Start(BackgroundEffects());
    Start(StartMusic(_noteTravelTime));
    GameStartEvent();
}

void GameplayController::EndGame() {
    if (!std::exchange(_isPlaying, false)) return;
    EndRoutines();
    _bgmTrack->Stop();
    _bgVFXController->StopAllVfx();
    SaveScore();
    GameEndEvent();
}

float GameplayController::GetSongScorePercent(const SongDataConfig& songModel) {
    return engine::ThePreferences().Float(ScoreKey(songModel));
}
void GameplayController::SaveScore() {
    const SongDataConfig& song = _levelLoader->CurrentSongDataConfig;
    const float ratio = _scoreCounter->Score() / static_cast<float>(TotalLevelScore());
    if (ratio > GetSongScorePercent(song)) {
        engine::ThePreferences().SetFloat(ScoreKey(song), ratio);
        engine::ThePreferences().Save();
    }
}

// ---------------------------------------------------------------- while it plays
engine::Routine GameplayController::GameLoop() {
    engine::Log("[GameplayController] Start Midi");
    std::deque<NoteDataRef> pending(_noteData.begin(), _noteData.end());
    _elapsedTime = 0;
    while (!pending.empty()) {
        CheckReSyncAudio();
        while (!pending.empty() && pending.front()->TimeAppear <= _elapsedTime) {
            Launch(pending.front());
            pending.pop_front();
        }
        co_await engine::NextFrame();
        _elapsedTime += engine::TheClock().smoothDelta;
    }
    engine::Log("End midi note pattern");
    const float end = _elapsedTime + _noteTravelTime + kAfterTheLastFruit;
    while (_elapsedTime <= end) {
        co_await engine::NextFrame();
        _elapsedTime += engine::TheClock().smoothDelta;
    }
    EndGame();
}

void GameplayController::Launch(const NoteDataRef& note) {
    std::vector<SpawnPointConfig> springs = _spawnerController->GetSpawnPoint(note->SpawnPositionID);
    if (springs.empty()) {
        engine::LogWarning("[GameplayController] No fruit springs from " + note->SpawnPositionID);
        springs = _spawnerController->GetSpawnPoint("B");
        if (springs.empty()) return;
    }
    const SpawnPointConfig& spring = engine::TheRandom().Pick(springs);
    const engine::Vec3 target = _laneController->GetLanePoint(spring.LaneID);
    FruitNote* fruit = _spawnerController->Spawn(spring, target, _noteTravelTime, note);
    if (fruit) fruit->OnHitEvent += {*this, [this](float late, engine::Vec3 place) { OnNoteHit(late, place); }};
}

engine::Routine GameplayController::StartMusic(float delay) {
    while (_elapsedTime < delay) co_await engine::NextFrame();
    engine::Log("[GameplayController] Start audio");
    _bgmTrack->PlayAt(engine::TheSound().Now());
}

engine::Routine GameplayController::BackgroundEffects() {
    while (_isPlaying) {
        if (!_vfxNoteFrames.empty() && _vfxNoteFrames.front().TimeAppear <= _elapsedTime - _noteTravelTime) {
            for (const VFXNoteData& cue : _vfxNoteFrames.front().VFXNotes) {
                if (cue.IsOffEvent) _bgVFXController->StopVfx(cue.VFXIndex);
                else _bgVFXController->PlayVfx(cue.VFXIndex);
            }
            _vfxNoteFrames.pop_front();
        }
        co_await engine::NextFrame();
    }
}

// ---------------------------------------------------------------- the music keeps to the clock
void GameplayController::CheckReSyncAudio() {
    const auto music = static_cast<float>(_bgmTrack->Time());
    if (_audioDebug) _audioDebug->DisplayTiming(_elapsedTime, music, _noteTravelTime);
    if (!_bgmTrack->Playing()) return;
    const float drift = std::abs(music - (_elapsedTime - _noteTravelTime));
    if (drift <= _resyncAudioThreshold) return;
    engine::Log(fmt::format("[{0}] Offset: {1}", "GameplayController", drift));
    SyncAudio();
}

void GameplayController::SyncAudio() {
    engine::Log("[GameplayController] ReSync Audio with Midi");
    _bgmTrack->Pause();
    _bgmTrack->SetTime(std::clamp(static_cast<double>(_elapsedTime - _noteTravelTime), 0.0, _bgmTrack->Length()));
    _bgmTrack->Play();
}

void GameplayController::OnAppFocused(bool focused) {
    if (focused && _isPlaying && _bgmTrack->Playing()) SyncAudio();
}

// ---------------------------------------------------------------- for the rest of the game
void GameplayController::PlaySound(engine::Ref<engine::Clip> clip) {
    if (_audioManager) _audioManager->PlaySound(clip, 1, 1);
}
void GameplayController::ShakeCamera() {
    if (_cameraShakeV2) _cameraShakeV2->DoCameraShake(0.5f);
}
void GameplayController::CheckKeyboardInput() {
    if (engine::TheInput().Down(engine::Key::A)) _autoPlay = !_autoPlay;
}

}  // namespace game::tamborel
