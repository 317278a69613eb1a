#pragma once
#include "engine/scene/Component.h"
#include "game/kit/container/Injected.h"

namespace game {

class SignalBus;
struct PerfectLineSnapSignal;

// Keeps what dances to the taps at the height of the perfect line, wherever that goes.
class TapBarVisualizerSnappingAdapter : public engine::Component, public Injected<TapBarVisualizerSnappingAdapter> {
public:
    void Construct(SignalBus* signalBus) { _signalBus = signalBus; }
    DESCRIBED(TapBarVisualizerSnappingAdapter)

protected:
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void OnSnap(const PerfectLineSnapSignal& signal);
    SignalBus* _signalBus = nullptr;
};

}  // namespace game
