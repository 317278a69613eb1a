/*
 * Puts a reward's amount and icon into an entry and lets it fade in while it grows. The text, the
 * icon and the canvas group may each be missing, and that part is then skipped.
 */
#include "game/liveops/lavaquest/popups/LavaQuestRewardUI.h"

#include "engine/motion/Sequence.h"
#include "engine/ui/UiTweens.h"
#include "game/liveops/lavaquest/LavaQuestRewards.h"
#include "game/rewards/items/ItemManager.h"

namespace game {

void LavaQuestRewardUI::Initialize(const LavaQuestRewardData& rewardData) const {
    if (_rewardAmountText) _rewardAmountText->text = GetRewardDescription(rewardData);
    const auto item = _itemId.find(rewardData.RewardType);
    // A type without an item id gives no icon, and the picture keeps the sprite it had.
    const engine::Ref<engine::Sprite> icon = item == _itemId.end() ? nullptr : ItemManager::GetItemIcon(item->second);
    if (icon && _icon) _icon->sprite = icon;
}

void LavaQuestRewardUI::SetAlpha(float alpha) const {
    if (_canvasGroup) _canvasGroup->alpha = alpha;
}

void LavaQuestRewardUI::PlayAnimation(double duration) {
    _animSequence.Kill();
    SetAlpha(0);
    engine::Sequence appearing;
    // OutBack goes a little past full size before it settles at 1.
    appearing.Append(engine::ScaleTo(Owner(), 1, duration).From(engine::Vec3(0.5f)).SetEase(engine::Ease::OutBack));
    if (_canvasGroup) appearing.Join(engine::FadeTo(*_canvasGroup, 1, duration));
    _animSequence = appearing.SetLife(*this);
}

}  // namespace game
