#pragma once
#include "engine/base/DateTime.h"
#include "engine/base/events/Event.h"
#include "engine/time/Task.h"
#include "game/kit/container/ContainerBuilder.h"

namespace game {

class SignalBus;

// Counts down to the jukebox's next spin, frame by frame.
class SongSpinTimer : public IStartable {
public:
    explicit SongSpinTimer(SignalBus& signalBus) : _signalBus(signalBus) {}
    void Start() override { Run(life_.Token()); }
    void Dispose() { life_.Cancel(); }

    void StartCountdown(engine::DateTime endTime);
    void Tick();
    engine::Event<> OnCountdownEnded;  // once for each countdown

private:
    engine::Task<> Run(engine::CancelToken token);

    SignalBus& _signalBus;
    engine::DateTime _endTime;
    bool _hasEnded = false;
    engine::CancelSource life_;
};

}  // namespace game
