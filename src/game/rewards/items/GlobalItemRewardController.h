#pragma once
#include "engine/base/events/Event.h"
#include "game/kit/signals/SubscriptionBag.h"
#include "game/rewards/items/GlobalItemRewardSignals.h"

namespace game {

class GlobalItemRewardController;
class SignalBus;

// The data of the item reward popup.
struct GlobalItemRewardPopupDataList {
    std::vector<GlobalItemRewardPopupData> ItemDataList;
    engine::Ref<GlobalItemRewardController> Controller = {};
};

// Turns the item-reward signals of its scope into the item reward popup.
class GlobalItemRewardController : public engine::Object {
public:
    explicit GlobalItemRewardController(SignalBus& signalBus);
    ~GlobalItemRewardController() override { subscriptions_.Dispose(); }

    engine::Ref<engine::Entity> CustomBgObject;  // for the next popup only
    engine::Event<const TutorialData&> TutorialDataHandler;

private:
    template <class Signal>
    void Listen(SignalBus& bus);
    engine::Task<> LoadPopupInternal(std::vector<GlobalItemRewardPopupData> rows, bool queueable, bool isAwaited);

    SubscriptionBag subscriptions_;
};

}  // namespace game
