#include "game/kit/bus/MessageBus.h"
#include "game/kit/container/Injected.h"
#include "game/kit/signals/SignalBus.h"
#include "game/kit/signals/SubscriptionBag.h"
#include "game/player/level/PlayerLevelService.h"

namespace game {

using namespace engine;

// Shows a dot on the journey's tab button while rewards wait to be claimed.
class LevelJourneyBotButton : public Component, public Injected<LevelJourneyBotButton> {
public:
    Ref<Entity> _notificationDot;

    void Construct(PlayerLevelModel* model, SignalBus* signalBus) {
        model_ = model;
        subscriptions_.Dispose();
        if (!model || !signalBus) return;
        const auto refresh = [this](const auto&) { Refresh(); };
        subscriptions_.Add(signalBus->Subscribe<PlayerLevelChangedSignal>({*this, refresh}))
            .Add(signalBus->Subscribe<LevelRewardCachedSignal>({*this, refresh}))
            .Add(signalBus->Subscribe<LevelRewardGrantedSignal>({*this, refresh}));
        for (const MessageBusType type : {MessageBusType::SetSceneType, MessageBusType::PlayerDataSyncFinished})
            messages_.Add(type, {*this, refresh});
    }
    void Refresh() const { _notificationDot->SetActive(model_ && !model_->GetMilestoneRewardsCached().empty()); }
    DESCRIBED(LevelJourneyBotButton, _notificationDot)

protected:
    void OnFirstFrame() override { Refresh(); }
    void OnDestroyed() override { subscriptions_.Dispose(); }

private:
    PlayerLevelModel* model_ = nullptr;
    SubscriptionBag subscriptions_;
    MessageSubscriptions messages_;
};

}  // namespace game
