#pragma once
#include "engine/time/Routine.h"
#include "game/kit/signals/Listening.h"
#include "game/kit/singletons/SceneSingleton.h"

namespace game {

class GamePlayCore;
class Session;

// Tells analytics how a song is played: that it is ready, begun, paused, heard for a while. Each play has a record of
// its own.
class PlayAnalytics : public SingletonMono<PlayAnalytics>, protected Listening {
public:
    void OnPausedByPlayer();  // it lasts until the song plays again
    DESCRIBED(PlayAnalytics)

private:
    void OnEnabled() override;
    void OnDisabled() override;
    void OnFrame() override;
    void OnAppPaused() override;
    void OnAppResumed() override;

    void OnReadyToPlay();
    void CreateSession();
    void OnGameStart(int loop);
    engine::Routine DelayedAnalytics(int loop);
    void LogEventSongPlayed() const;
    void CounterTime(int seconds);

    engine::Ref<GamePlayCore> core_;
    std::shared_ptr<Session> session_;
    bool meStartDidLogged_ = false, isPausedByPlayer_ = false;
};

}  // namespace game
