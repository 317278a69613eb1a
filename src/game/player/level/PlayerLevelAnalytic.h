#pragma once
#include "game/kit/bus/MessageBus.h"
#include "game/kit/signals/SubscriptionBag.h"
#include "game/player/level/LevelSignals.h"

namespace game {

class IPlayerLevelService;
class PlayerLevelModel;
class SignalBus;

// Reports levels, the journey and its rewards to analytics.
class PlayerLevelAnalytic {
public:
    PlayerLevelAnalytic(IPlayerLevelService& playerLevelService, SignalBus& signalBus, PlayerLevelModel& model);
    void Dispose() {
        subscriptions_.Dispose();
        messages_.Clear();
    }
    void LogJourneyOnboardImpression() const;
    void LogJourneyTabOpen() const;

private:
    void OnPlayerLevelUp(const PlayerLevelChangedSignal& signal) const;
    void OnJourneyRewardGranted(const LevelRewardGrantedSignal& signal) const;
    void OnSceneTypeChanged(const Message& message) const;

    IPlayerLevelService& playerLevelService_;
    PlayerLevelModel& model_;
    SubscriptionBag subscriptions_;
    MessageSubscriptions messages_;
};

}  // namespace game
