#pragma once
#include "game/kit/signals/SubscriptionBag.h"
#include "game/player/level/LevelSignals.h"

namespace game {

class Container;
class IPlayerLevelService;
class PlayerLevelAnalytic;
class SignalBus;

enum class LevelJourneyTutorialType : int {
    FirstLevelUp = 0,
    JourneyTab = 1,
    JourneyRewardOnboard = 2,
    JourneyRewardReceiveOnboard = 3,
};
DESCRIBED_ENUM(LevelJourneyTutorialType, FirstLevelUp, JourneyTab, JourneyRewardOnboard, JourneyRewardReceiveOnboard)

// The guided tutorials of the journey. Each plays once for an installation, and none before the first level.
class ILevelTutorialSystem {
public:
    virtual ~ILevelTutorialSystem() = default;
    virtual void CheckAndPlayTutorial(LevelJourneyTutorialType tutorialType, bool closeAllPopup) = 0;
    virtual bool CanPlayTutorial(LevelJourneyTutorialType tutorialType) const = 0;
};

class LevelTutorialSystem : public ILevelTutorialSystem {
public:
    LevelTutorialSystem(Container& resolver, SignalBus& signalBus, IPlayerLevelService& levelService,
                        PlayerLevelAnalytic& levelAnalytic);
    void Dispose() const { subscription_.Dispose(); }
    void CheckAndPlayTutorial(LevelJourneyTutorialType tutorialType, bool closeAllPopup) override;
    bool CanPlayTutorial(LevelJourneyTutorialType tutorialType) const override;

private:
    void OnPlayerLevelChanged(const PlayerLevelChangedSignal& signal) const;

    Container& resolver_;
    IPlayerLevelService& levelService_;
    PlayerLevelAnalytic& analytic_;
    Subscription subscription_;
};

}  // namespace game
