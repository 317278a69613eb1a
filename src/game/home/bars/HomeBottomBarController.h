#pragma once
#include "game/home/bars/BottomBarSignals.h"
#include "game/kit/container/Injected.h"
#include "game/kit/signals/SubscriptionBag.h"

namespace game {

class HomeTabButton;
class SignalBus;

// The bottom bar: hides itself from new players, and shows the buttons of the tabs that the home screen lists.
class HomeBottomBarController : public engine::Component, public Injected<HomeBottomBarController> {
public:
    void Construct(SignalBus& signalBus) { _signalBus = &signalBus; }
    DESCRIBED(HomeBottomBarController)

private:
    void OnCreated() override;
    void OnDestroyed() override { signals_.Dispose(); }
    void SetupBottomBar(const SetupBottomBarSignal& signal);
    void ShareRoom(const std::vector<MergeSceneType>& tabs) const;

    SignalBus* _signalBus = nullptr;
    SubscriptionBag signals_;
    std::vector<engine::Ref<HomeTabButton>> _botBtnItems;
};

}  // namespace game
