#pragma once
#include "engine/motion/Tween.h"
#include "game/liveops/milestones/MilestoneRewardModel.h"
#include "game/songlists/list/CellView.h"

namespace engine {
class Label;
}  // namespace engine

namespace game {

class MilestoneRewardItemUI;
class MilestoneRewardUIConfig;
class SignalBus;

// One milestone in the popup's list.
struct MilestoneRewardMilestoneCellData : BaseCellExpandData {
    MilestoneRewardMilestoneCellData() : BaseCellExpandData(TypeCell::MilestoneRewardTier) {}
    MilestoneRewardMilestoneConfig Config;
    MilestoneState State = MilestoneState::Lock;
    bool IsLastMilestone = false;
    game::SignalBus* SignalBus = nullptr;
    MilestoneRewardProgressType ProgressType{};
    engine::Ref<MilestoneRewardUIConfig> UiConfig;
};

// A lantern with its rewards: a row of the list, or the large one below it.
class MilestoneRewardTierItem : public CellView {
public:
    // --- one for each MilestoneState
    std::vector<engine::Ref<engine::Entity>> _frameBgs, _milestoneBgs;
    std::vector<engine::Color> _milestoneTextColors;

    engine::Ref<engine::Label> _milestoneText;
    engine::Ref<engine::Entity> _rewardContainer, _iconLock, _iconTick, _claimedMask;
    engine::Ref<MilestoneRewardItemUI> _rewardItemTemplate;
    engine::Ref<engine::Button> _claimButton;
    float _lastMilestoneHeightLock = 201, _lastMilestoneHeightCanClaim = 244, _lastMilestoneHeightClaimed = 178;

    void Initialize(const MilestoneRewardMilestoneConfig& config, int milestoneIndex, SignalBus* signalBus,
                    MilestoneRewardProgressType progressType, engine::Ref<MilestoneRewardUIConfig> uiConfig,
                    bool isLastMilestone);
    void Refresh() override;
    void UpdateState(MilestoneState state, bool snap);
    float HeightOfLast(MilestoneState state) const;  // as the ladder's last lantern
    void OnClaimClicked() const;
    DESCRIBED(MilestoneRewardTierItem, _frameBgs, _milestoneBgs, _milestoneTextColors, _milestoneText, _rewardContainer,
              _iconLock, _iconTick, _claimedMask, _rewardItemTemplate, _claimButton, _lastMilestoneHeightLock,
              _lastMilestoneHeightCanClaim, _lastMilestoneHeightClaimed, OnClaimClicked)

private:
    void SpawnRewardItems(const std::vector<MilestoneRewardItemConfig>& rewards);
    void SetHeight(float height) const;

    MilestoneRewardMilestoneConfig _config;
    int _milestoneIndex = 0;
    SignalBus* _signalBus = nullptr;
    engine::Ref<MilestoneRewardUIConfig> _uiConfig;
    MilestoneState _currentState = MilestoneState::Lock;
    bool _isLastMilestone = false;
    std::vector<engine::Ref<MilestoneRewardItemUI>> _spawnedRewardItems;
    engine::Tween height_;
};

}  // namespace game
