#pragma once
#include "engine/scene/Component.h"
#include "game/kit/container/Injected.h"
#include "game/ui/views/SVTypes.h"

namespace game {

class SignalBus;

// Closes all popups and overlays when a CloseAllPopupSignal comes. Those that wait still have their turn.
class SV_Root_EventMediator : public engine::Component, public Injected<SV_Root_EventMediator> {
public:
    void Construct(SignalBus* signalBus) { _signalBus = signalBus; }
    DESCRIBED(SV_Root_EventMediator)

private:
    void OnCreated() override;
    void OnDestroyed() override;
    void OnCloseAll(const CloseAllPopupSignal& signal);
    SignalBus* _signalBus = nullptr;
};

}  // namespace game
