#include "game/liveops/milestones/MilestoneRewardItemUI.h"

#include "engine/base/text/Format.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/liveops/milestones/MilestoneRewardUIConfig.h"
#include "game/ui/states/VisualState.h"

namespace game {

void MilestoneRewardItemUI::Setup(const MilestoneRewardItemConfig& reward,
                                  const MilestoneRewardUIConfig* uiConfig) const {
    if (const auto icon = uiConfig ? uiConfig->GetIcon(reward.Type) : nullptr; icon && _icon) _icon->sprite = icon;
    if (_amountText) _amountText->SetText(engine::Format("×{0:N0}", reward.Amount));
}

void MilestoneRewardItemUI::SetCanClaim(bool canClaim) const {
    if (_visualState) _visualState->SetState(canClaim ? 1 : 0);
}

}  // namespace game
