/*
 * Compares the end time with the game clock each frame and fires what remains; at the end it
 * raises OnCountdownEnded, then goes quiet until StartCountdown arms it again.
 */
#include "game/liveops/spin/entry/SongSpinTimer.h"

#include "game/kit/signals/SignalBus.h"
#include "game/liveops/spin/SongSpinSignals.h"
#include "game/player/TimeManager.h"

namespace game {

void SongSpinTimer::StartCountdown(engine::DateTime endTime) {
    _endTime = endTime;
    _hasEnded = false;
}

engine::Task<> SongSpinTimer::Run(engine::CancelToken) {
    while (true) {
        Tick();
        co_await engine::NextFrame();
    }
}

void SongSpinTimer::Tick() {
    if (_hasEnded) return;
    const engine::TimeSpan remaining = _endTime - TimeManager::Instance().GameTime();
    if (remaining.ticks > 0) return _signalBus.Fire(TimerUpdatedSignal{remaining});
    _hasEnded = true;  // first: whoever hears of it may begin another one
    OnCountdownEnded();
    // A listener that called StartCountdown has cleared the flag; the final signal would then
    // belie the new countdown.
    if (_hasEnded) _signalBus.Fire(TimerUpdatedSignal{});
}

}  // namespace game
