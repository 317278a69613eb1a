#include "game/kit/bus/MessageBus.h"
#include "game/kit/container/Injected.h"
#include "game/kit/signals/SignalBus.h"
#include "game/kit/signals/SubscriptionBag.h"
#include "game/player/level/PlayerLevelRewardService.h"

namespace game {

using namespace engine;

// Shows a dot on the journey's tab button while rewards wait to be claimed.
class LevelJourneyBotButton : public Component, public Injected<LevelJourneyBotButton> {
public:
    Ref<Entity> _notificationDot;

    void Construct(IPlayerLevelRewardService* rewards, SignalBus* signalBus) {
        rewards_ = rewards;
        subscriptions_.Dispose();
        if (!rewards || !signalBus) return;
        const auto refresh = [this](const auto&) { Refresh(); };
        subscriptions_.Add(signalBus->Subscribe<PlayerLevelChangedSignal>({*this, refresh}))
            .Add(signalBus->Subscribe<LevelRewardCachedSignal>({*this, refresh}))
            .Add(signalBus->Subscribe<LevelRewardGrantedSignal>({*this, refresh}));
        for (const MessageBusType type : {MessageBusType::SetSceneType, MessageBusType::PlayerDataSyncFinished})
            messages_.Add(type, {*this, refresh});
    }
    void Refresh() const { _notificationDot->SetActive(rewards_ && rewards_->HasCacheReward()); }
    DESCRIBED(LevelJourneyBotButton, _notificationDot)

protected:
    void OnFirstFrame() override { Refresh(); }
    void OnDestroyed() override { subscriptions_.Dispose(); }

private:
    IPlayerLevelRewardService* rewards_ = nullptr;
    SubscriptionBag subscriptions_;
    MessageSubscriptions messages_;
};

}  // namespace game
