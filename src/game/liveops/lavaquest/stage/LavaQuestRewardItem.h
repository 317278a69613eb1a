#pragma once
#include "engine/draw/SpriteRenderer.h"
#include "engine/draw/TextRenderer.h"
#include "game/config/features/EventFeatures.h"

namespace game {

// A reward that floats over the lake: its picture, with the amount below it.
class LavaQuestRewardItem : public engine::Component {
public:
    engine::Ref<engine::SpriteRenderer> _spriteRenderer;
    engine::Ref<engine::TextRenderer> _rewardAmountText;
    std::map<LavaQuestRewardType, std::string> _itemId;  // of the table of items
    float _width = 0;                                    // of the picture, in units; 0: its own

    void Initialize(const LavaQuestRewardData& rewardData) const;
    DESCRIBED(LavaQuestRewardItem, _spriteRenderer, _rewardAmountText, _itemId, _width)
};

}  // namespace game
