#pragma once
#include "game/kit/bus/MessageBus.h"
#include "game/kit/container/Injected.h"
#include "game/kit/signals/SignalBus.h"
#include "game/kit/signals/SubscriptionBag.h"
#include "game/liveops/events/EventBannerItem.h"
#include "game/liveops/milestones/MilestoneRewardSignals.h"

namespace engine {
class Label;
class ProgressBar;
}  // namespace engine

namespace game {

class MilestoneRewardService;

// The lanterns' banner on home: what is missing for the next reward, that one waits, or when they are lit anew.
class MilestoneRewardBannerItem : public EventBannerItem, public Injected<MilestoneRewardBannerItem> {
public:
    engine::Ref<engine::Entity> _nextRewardState, _rewardAvailableState, _allClearedState, _clockIcon;
    engine::Ref<engine::Label> _titleText, _progressText, _countdownText;
    engine::Ref<engine::ProgressBar> _progressBar;
    engine::Ref<engine::Button> _goButton, _claimButton;

    void Construct(SignalBus& signalBus, MilestoneRewardModel* model, MilestoneRewardService* service);
    void OnButtonClicked() override;
    static std::string CountdownTo(engine::DateTime reset);
    bool HasPrize() const override { return _currentState == MilestoneRewardBannerState::RewardAvailable; }
    DESCRIBED(MilestoneRewardBannerItem, _nextRewardState, _rewardAvailableState, _allClearedState, _clockIcon,
              _titleText, _progressText, _countdownText, _progressBar, _goButton, _claimButton)

private:
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnStateChanged(const MilestoneRewardStateChangedSignal& signal);
    void RefreshFromModel();
    void RefreshUI();
    void UpdateTimeProgress() const;
    void UpdateResetCountdown() const;
    engine::Routine Tick(double seconds, void (MilestoneRewardBannerItem::*update)() const);

    SignalBus* _signalBus = nullptr;
    MilestoneRewardModel* _model = nullptr;  // none while the feature is away: a script may show the banner alone
    MilestoneRewardService* _service = nullptr;
    MilestoneRewardBannerState _currentState{};
    MilestoneRewardProgressType _progressType{};
    int _currentProgress = 0, _nextMilestoneRequired = 0;
    engine::DateTime _nextResetTimeUtc;
    engine::Started tick_;
    SubscriptionBag signals_;
    MessageSubscriptions messages_;
};

}  // namespace game
