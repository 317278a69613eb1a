#include "game/safemode/kit/play/SafeModeGameplayCore.h"

#include "engine/scene/World.h"
#include "engine/sound/AudioSource.h"
#include "engine/time/Clock.h"
#include "game/safemode/kit/play/SafeModeAudioGameplay.h"

namespace game::safemode {
namespace {
engine::PerRun<engine::Ref<SafeModeGameplayCore>> instance;
}

SafeModeGameplayCore* SafeModeGameplayCore::Instance() { return instance->Get(); }

void SafeModeGameplayCore::Init() {
    if (Instance() && Instance() != this) return engine::Destroy(Owner());
    *instance = this;
}

void SafeModeGameplayCore::OnCreated() {
    Init();
    if (Instance() != this) return;
    SafeModeEventManager::Subscribe(SafeModeEventID::LoadLevelComplete,
                                    {this, &SafeModeGameplayCore::OnLoadLevelComplete});
    SafeModeEventManager::Subscribe(SafeModeEventID::PauseGame, {this, &SafeModeGameplayCore::OnPauseGame});
    SafeModeEventManager::Subscribe(SafeModeEventID::ContinueGame, {this, &SafeModeGameplayCore::OnContinueGame});
}

void SafeModeGameplayCore::SetUpGame() {
    _gameEnded = IsStarted = IsPlaying = false;
    GamePlayTime = AudioTime = 0;
    Result = std::make_shared<ResultData>();
}

void SafeModeGameplayCore::OnFrame() {
    if (!_isDataLoaded) return;
    GamePlayTime += engine::TheClock().delta;
    const auto place = audioGameplay ? static_cast<float>(audioGameplay->AudioSource().Time()) : 0;
    if (place != 0) AudioTime = place;  // a source says 0 before the song and after its end
    if (GamePlayTime >= _startDelay && !IsStarted) PlayGame();
    CheckGameEnd();
}

void SafeModeGameplayCore::PlayGame() {
    IsStarted = IsPlaying = true;
    if (!audioGameplay) return;
    audioGameplay->PlaySong();
    SongDuration = static_cast<float>(audioGameplay->AudioSource().Length());
}

void SafeModeGameplayCore::CheckGameEnd() {
    if (_gameEnded || SongDuration <= 0 || AudioTime < SongDuration - 1) return;
    _endDelay -= engine::TheClock().delta;
    if (_endDelay > 0) return;
    _gameEnded = true;
    GameEnd();
}

void SafeModeGameplayCore::GameEnd() {
    IsPlaying = false;
    SafeModeEventManager::RaiseEvent(SafeModeEventID::OnGameEnd, {Result});
}

void SafeModeGameplayCore::OnPauseGame(const EventData&) {
    if (IsPlaying) PauseGame();
}
void SafeModeGameplayCore::OnContinueGame(const EventData&) {
    if (!IsPlaying && IsStarted && !_gameEnded) ContinueGame();
}
void SafeModeGameplayCore::PauseGame() {
    IsPlaying = false;
    if (audioGameplay) audioGameplay->AudioSource().Pause();
    engine::TheClock().scale = 0;
}
void SafeModeGameplayCore::ContinueGame() {
    IsPlaying = true;
    if (audioGameplay) audioGameplay->AudioSource().Resume();
    engine::TheClock().scale = 1;
}

}  // namespace game::safemode
