#pragma once
#include "engine/scene/Component.h"
#include "engine/time/Routine.h"
#include "game/kit/container/Injected.h"

namespace game {

class SignalBus;

// Begins a lost song anew without leaving it, after an advertisement.
class ButtonReplay : public engine::Component, public Injected<ButtonReplay> {
public:
    float delayBeforeSignal = 0.3f;  // seconds after the advertisement

    void Construct(SignalBus* signalBus) { signalBus_ = signalBus; }
    void OnReplayButtonClicked();
    DESCRIBED(ButtonReplay, delayBeforeSignal)

private:
    void OnEnabled() override;
    engine::Routine Replay();

    SignalBus* signalBus_ = nullptr;
    bool isAdShowing_ = false;
};

}  // namespace game
