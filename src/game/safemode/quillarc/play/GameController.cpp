/*
 * Follows the music of one play, counts the hits on glass and publishes the result at the end.
 * OnCreated measures the screen and OnFrame advances the music time; both are kept in shared,
 * where the wall, the gun and the note scheduler read them through static functions. A loaded song
 * resets the clocks and the result, collisions add to the score, and EndGame fills in diamonds and
 * stars, saves, and then publishes.
 */
#include "game/safemode/quillarc/play/GameController.h"

#include "engine/base/Log.h"
#include "engine/draw/Camera.h"
#include "engine/scene/World.h"
#include "engine/sound/AudioSource.h"
#include "engine/time/Clock.h"
#include "game/safemode/quillarc/events/EventManager.h"
#include "game/safemode/quillarc/flow/GlobalService.h"
#include "game/safemode/quillarc/sound/AudioManager.h"

namespace game::quillarc {
namespace {

struct Shared {
    float CurrentMusicTime = 0, CurrentTimeGlobal = 0;
    engine::Vec2 ScreenSize{0};
};
engine::PerRun<Shared> shared;

}  // namespace

float GameController::CurrentMusicTime() { return shared->CurrentMusicTime; }
float GameController::CurrentTimeGlobal() { return shared->CurrentTimeGlobal; }
engine::Vec2 GameController::ScreenSize() { return shared->ScreenSize; }

void GameController::OnCreated() {
    const auto tagged = GetWorld().FindByTag("MainCamera");  // none shows anything yet while its scene is created
    const auto* camera = tagged.empty() ? nullptr : tagged.front()->Get<engine::Camera>();
    if (!camera) return engine::LogWarning("No orthographic main camera found!");
    // orthographicSize is half the height: with 5 and an aspect of 0.5, the screen is 5 wide and
    // 10 high.
    shared->ScreenSize = engine::Vec2(camera->Aspect(), 1) * (2 * camera->orthographicSize);
    safemode::TheLaneShooterNotes().screenSize = shared->ScreenSize;
}
void GameController::OnEnabled() {
    Listen(EventManager::Subscribe<SongDataRef>(GameEvent::LoadSongComplete, {this, &GameController::InitSongData}));
    Listen(EventManager::SubscribeBlockOnCollision({this, &GameController::UpdateScore}));
}
void GameController::OnFirstFrame() {
    shared->CurrentMusicTime = shared->CurrentTimeGlobal = 0;
    // EndGame subtracts this, so that diamonds from earlier plays don't count.
    startDiamond = GlobalService::Diamond();
}
void GameController::OnDisabled() {
    Listener::OnDisabled();
    if (AudioManager* audio = AudioManager::Instance()) audio->StopBackgroundMusic(false);  // the player has left
}

// Restarts all clocks, as developers may load another song into a running game.
void GameController::InitSongData(const SongDataRef& songData) {
    if (const AudioManager* audio = AudioManager::Instance()) _gamePlayAudioSource = audio->GetBackgroundMusicSource();
    if (_gamePlayAudioSource) _gamePlayAudioSource->SetTime(0);
    _smoothedTime = shared->CurrentMusicTime = shared->CurrentTimeGlobal = 0;
    // Sets the other counts back to 0 as well.
    _resultData = {.maxNotes = static_cast<int>(songData->safeModeMidiData->allNotes.size())};
}

void GameController::OnFrame() {
    constexpr double kNearEnd = 0.2;
    constexpr float kReserve = 1;
    if (_hasEndedGame || !_gamePlayAudioSource || !_gamePlayAudioSource->GetClip()) return;
    const engine::AudioSource& music = *_gamePlayAudioSource;
    shared->CurrentTimeGlobal += engine::TheClock().delta;
    if (music.Playing()) {
        // Goes half of the way to the real place each frame, so a jump from 0 to 1 gives 0.5, then
        // 0.75; this evens out rough steps but lags a little.
        _smoothedTime += (static_cast<float>(music.Time()) - _smoothedTime) * 0.5f;
        shared->CurrentMusicTime = _smoothedTime;
    } else if (music.Time() >= music.Length() - kNearEnd) {
        // Silence alone isn't the end, as the music may not have begun; its place must be within
        // the last 0.2 seconds.
        return EndGame();
    }
    // In case the music never gets near its end: a song of 60 seconds is over once more than 64
    // have been counted.
    if (shared->CurrentTimeGlobal > static_cast<float>(music.Length()) + INTRO_TIME + kReserve) EndGame();
}

void GameController::EndGame() {
    // Keeps OnFrame from ending the game again in the next frame.
    _hasEndedGame = true;
    _resultData.countDiamond = GlobalService::Diamond() - startDiamond;
    _resultData.star = CalculateStars(_resultData.countNote, _resultData.maxNotes);
    SaveResult();
    EventManager::Publish(GameEvent::OnEndGame, _resultData);
}
void GameController::SaveResult() const { GlobalService::SaveResult(_resultData); }

int GameController::CalculateStars(int countNote, int maxNotes) {
    if (maxNotes < 1) return 0;
    const float ratio = static_cast<float>(countNote) / static_cast<float>(maxNotes);
    // Of 20 notes, 18 hits give three stars, 12 give two and 6 give one.
    return ratio >= 0.9f ? 3 : ratio >= 0.6f ? 2 : ratio >= 0.3f ? 1 : 0;
}
int GameController::CalculateScore(const CollisionEvent& collisionEvent) {
    return collisionEvent.typeBlock == TypeBlock::Blue ? 1 : 0;
}
void GameController::UpdateScore(const CollisionEvent& collisionEvent) {
    // One for each bullet that hits glass, whatever its damage, so that the sum compares with the
    // number of notes.
    _resultData.score += CalculateScore(collisionEvent);
    _resultData.countNote = _resultData.score;
}

}  // namespace game::quillarc
