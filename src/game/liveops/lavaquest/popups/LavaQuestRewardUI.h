#pragma once
#include "engine/motion/Tween.h"
#include "engine/scene/Component.h"
#include "game/config/features/EventFeatures.h"

namespace engine {
class CanvasGroup;
class Image;
class Label;
}  // namespace engine

namespace game {

// A reward in a message: its picture, and the amount.
class LavaQuestRewardUI : public engine::Component {
public:
    engine::Ref<engine::Image> _icon;
    engine::Ref<engine::Label> _rewardAmountText;
    engine::Ref<engine::CanvasGroup> _canvasGroup;
    std::map<LavaQuestRewardType, std::string> _itemId;  // of the table of items

    void Initialize(const LavaQuestRewardData& rewardData) const;
    void SetAlpha(float alpha) const;
    void PlayAnimation(double duration);  // fades in, and grows to its size
    DESCRIBED(LavaQuestRewardUI, _icon, _rewardAmountText, _canvasGroup, _itemId)

private:
    engine::Tween _animSequence;
};

}  // namespace game
