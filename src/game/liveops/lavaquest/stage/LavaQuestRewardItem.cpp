#include "game/liveops/lavaquest/stage/LavaQuestRewardItem.h"

#include "engine/scene/Entity.h"
#include "game/liveops/lavaquest/LavaQuestRewards.h"
#include "game/rewards/items/ItemManager.h"

namespace game {

void LavaQuestRewardItem::Initialize(const LavaQuestRewardData& rewardData) const {
    if (_rewardAmountText) _rewardAmountText->text = GetRewardDescription(rewardData);
    const auto item = _itemId.find(rewardData.RewardType);
    const engine::Ref<engine::Sprite> icon = item == _itemId.end() ? nullptr : ItemManager::GetItemIcon(item->second);
    if (!icon || !_spriteRenderer) return;
    _spriteRenderer->sprite = icon;
    if (_width > 0) _spriteRenderer->Owner().SetLocalScale(engine::Vec3(_width / icon->Size().x));
}

}  // namespace game
