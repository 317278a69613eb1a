#include "game/liveops/milestones/MilestoneRewardTierItem.h"

#include "engine/base/text/Format.h"
#include "engine/motion/TweenValue.h"
#include "engine/ui/Label.h"
#include "engine/ui/layout/LayoutItem.h"
#include "engine/ui/widgets/Button.h"
#include "game/kit/signals/SignalBus.h"
#include "game/liveops/milestones/MilestoneRewardItemUI.h"
#include "game/liveops/milestones/MilestoneRewardSignals.h"
#include "game/liveops/milestones/MilestoneRewardUIConfig.h"
#include "game/ui/LocalizationData.h"

namespace game {

namespace {

constexpr double kGrows = 0.2;  // seconds

std::string LabelOf(const MilestoneRewardMilestoneConfig& config, MilestoneRewardProgressType type) {
    const bool isTime = type == MilestoneRewardProgressType::Time;
    const char* unit = isTime ? (config.Required > 119 ? "milestones.mins" : "milestones.min")
                              : (config.Required == 1 ? "milestones.song" : "milestones.songs");
    return engine::Format("{0}\n<size=32>{1}</size>", isTime ? config.Required / 60 : config.Required,
                          LocalizationData::Get(unit));
}

void Show(const engine::Ref<engine::Entity>& part, bool on) {
    if (part) part->SetActive(on);
}

}  // namespace

void MilestoneRewardTierItem::Initialize(const MilestoneRewardMilestoneConfig& config, int milestoneIndex,
                                         SignalBus* signalBus, MilestoneRewardProgressType progressType,
                                         engine::Ref<MilestoneRewardUIConfig> uiConfig, bool isLastMilestone) {
    _config = config;
    _milestoneIndex = milestoneIndex;
    _signalBus = signalBus;
    _uiConfig = uiConfig;
    _isLastMilestone = isLastMilestone;
    if (_milestoneText) _milestoneText->SetText(LabelOf(config, progressType));
    SpawnRewardItems(config.Rewards);
    if (!_claimButton) return;
    const engine::Delegate<void()> claim(this, &MilestoneRewardTierItem::OnClaimClicked);
    _claimButton->clicked -= claim;  // cells are bound again and again
    _claimButton->clicked += claim;
}

void MilestoneRewardTierItem::Refresh() {
    const auto* row = DataAs<MilestoneRewardMilestoneCellData>();
    if (!row) return;
    Initialize(row->Config, DataIndex(), row->SignalBus, row->ProgressType, row->UiConfig, row->IsLastMilestone);
    UpdateState(row->State, false);
}

void MilestoneRewardTierItem::UpdateState(MilestoneState state, bool snap) {
    using enum MilestoneState;
    _currentState = state;
    const MilestoneState shown = _isLastMilestone && state == Lock ? LockLast : state;
    const auto place = static_cast<std::size_t>(shown);
    for (const auto* backs : {&_frameBgs, &_milestoneBgs}) {
        for (std::size_t i = 0; i < backs->size(); ++i) Show((*backs)[i], i == place);
    }
    Show(_iconLock, shown == Lock || shown == LockLast);
    Show(_iconTick, shown == Claimed);
    Show(_claimedMask, shown == Claimed);
    if (_claimButton) _claimButton->Owner().SetActive(shown == CanClaim);
    if (_milestoneText && place < _milestoneTextColors.size()) _milestoneText->color = _milestoneTextColors[place];
    for (const auto& item : _spawnedRewardItems) item->SetCanClaim(shown == CanClaim);

    if (!_isLastMilestone) return;
    const float height = HeightOfLast(state);
    height_.Kill();
    if (snap || !Active()) return SetHeight(height);
    height_ = engine::TweenOf<float>(
                  *this, [this] { return engine::RectBox::Need(Owner()).Height(); },
                  [this](const float& now) { SetHeight(now); }, height, kGrows)
                  .SetEase(engine::Ease::Linear)
                  .SetUnscaled();
}

float MilestoneRewardTierItem::HeightOfLast(MilestoneState state) const {
    return state == MilestoneState::CanClaim  ? _lastMilestoneHeightCanClaim
           : state == MilestoneState::Claimed ? _lastMilestoneHeightClaimed
                                              : _lastMilestoneHeightLock;
}
void MilestoneRewardTierItem::SetHeight(float height) const {
    if (auto* item = Owner().Get<engine::LayoutItem>()) item->least.y = item->preferred.y = height;
    engine::RectBox::Need(Owner()).SetHeight(height);
}

void MilestoneRewardTierItem::OnClaimClicked() const {
    if (_currentState == MilestoneState::CanClaim && _signalBus)
        _signalBus->Fire(MilestoneRewardClaimSignal{_milestoneIndex});
}

void MilestoneRewardTierItem::SpawnRewardItems(const std::vector<MilestoneRewardItemConfig>& rewards) {
    for (const auto& item : std::exchange(_spawnedRewardItems, {})) {
        if (item) engine::Destroy(item->Owner());
    }
    if (!_rewardContainer || !_rewardItemTemplate) return;
    for (const MilestoneRewardItemConfig& reward : rewards) {
        if (reward.Amount <= 0) continue;  // it pays nothing
        engine::Entity& item = engine::Copy(_rewardItemTemplate->Owner(), _rewardContainer.Get());
        item.SetActive(true);
        _spawnedRewardItems.emplace_back(item.Get<MilestoneRewardItemUI>())->Setup(reward, _uiConfig.Get());
    }
}

}  // namespace game
