#pragma once
#include "engine/scene/Component.h"
#include "engine/time/Routine.h"
#include "game/kit/container/Injected.h"

namespace game {

class InGameReplayAnalytic;
class SignalBus;

// Begins a lost song anew without leaving it, after an advertisement.
class ButtonReplay : public engine::Component, public Injected<ButtonReplay> {
public:
    float delayBeforeSignal = 0.3f;  // seconds after the advertisement

    void Construct(Container& scope, SignalBus* signalBus, InGameReplayAnalytic* analytic) {
        scope_ = &scope;
        signalBus_ = signalBus;
        analytic_ = analytic;
    }
    void OnReplayButtonClicked();
    DESCRIBED(ButtonReplay, delayBeforeSignal, OnReplayButtonClicked)

private:
    void OnEnabled() override;
    engine::Routine DelayAndFireSignal();

    Container* scope_ = nullptr;
    SignalBus* signalBus_ = nullptr;
    InGameReplayAnalytic* analytic_ = nullptr;
};

}  // namespace game
