#pragma once
#include "engine/scene/Component.h"
#include "game/safemode/kit/SafeModeEventManager.h"
#include "game/safemode/kit/midi/SafeModeNoteData.h"
#include "game/safemode/kit/play/ResultData.h"

namespace game::safemode {

class SafeModeAudioGameplay;

// The clock of a play: waits for the chart, starts the song after a while, pauses it, and says when it is over.
class SafeModeGameplayCore : public engine::Component {
public:
    static constexpr int kCreationOrder = -5000;  // the rest of the scene asks for it when created
    static SafeModeGameplayCore* Instance();

    engine::Ref<SafeModeAudioGameplay> audioGameplay;

    float GamePlayTime = 0;  // seconds of the game since the chart was there
    float AudioTime = 0;     // place in the song
    bool IsStarted = false;
    bool IsPlaying = false;  // started, and not paused
    float SongDuration = 0;  // 0 until it starts
    ResultDataRef Result;
    std::optional<SafeModeNoteData> NextNote;  // the next one that will be announced

    float StartDelay() const { return _startDelay; }
    virtual void Init();
    void SetUpGame();
    void PlayGame();
    void PauseGame();
    void ContinueGame();
    void CheckGameEnd();
    void GameEnd();
    DESCRIBED(SafeModeGameplayCore, audioGameplay, _startDelay, _endDelay)

protected:
    void OnCreated() override;
    void OnFirstFrame() override { SetUpGame(); }
    void OnFrame() override;

private:
    void OnLoadLevelComplete(const EventData&) { _isDataLoaded = true; }
    void OnPauseGame(const EventData&);
    void OnContinueGame(const EventData&);
    float _startDelay = 2;
    float _endDelay = 4;  // seconds to the result, counted from the last second of the song
    bool _gameEnded = false, _isDataLoaded = false;
};

}  // namespace game::safemode
