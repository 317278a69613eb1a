#pragma once
#include "engine/scene/Component.h"
#include "game/config/features/EventFeatures.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace game {

class MilestoneRewardUIConfig;
class VisualState;

// One reward of a lantern: its picture and how much of it.
class MilestoneRewardItemUI : public engine::Component {
public:
    engine::Ref<engine::Image> _icon;
    engine::Ref<engine::Label> _amountText;
    engine::Ref<VisualState> _visualState;  // 1 while it can be claimed

    void Setup(const MilestoneRewardItemConfig& reward, const MilestoneRewardUIConfig* uiConfig) const;
    void SetCanClaim(bool canClaim) const;
    DESCRIBED(MilestoneRewardItemUI, _icon, _amountText, _visualState)
};

}  // namespace game
