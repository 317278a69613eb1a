#pragma once
#include "engine/scene/Component.h"
#include "game/assets/sequences/LoadingProcess.h"
#include "game/kit/container/Injected.h"
#include "game/kit/signals/SubscriptionBag.h"

namespace game {

// Shows an indicator while a loading sequence runs. A screen that starts one nests templates/kit/LoadingIndicator.
class LoadingProcessView : public engine::Component, public Injected<LoadingProcessView> {
public:
    engine::Ref<engine::Entity> _loadingIndicator;
    void Construct(SignalBus& bus);
    DESCRIBED(LoadingProcessView, _loadingIndicator)

private:
    void OnDestroyed() override { subscriptions_.Dispose(); }
    void OnSequenceStart(const LoadingProcessSequenceStartSignal& signal);
    void OnSequenceEnd();
    SubscriptionBag subscriptions_;
    int running_ = 0;
};

}  // namespace game
