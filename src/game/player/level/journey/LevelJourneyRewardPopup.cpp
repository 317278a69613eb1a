#include "game/player/level/journey/LevelJourneyRewardPopup.h"

#include "engine/ui/widgets/ScrollView.h"
#include "game/audio/AudioEffectManager.h"
#include "game/player/level/RewardItems.h"

namespace game {

using namespace engine;

void LevelJourneyRewardPopup::Show(const RewardItemList& rewardData) {
    ClearRewardItem();
    Owner().SetActive(true);
    AudioEffectManager::Instance().PlaySoundOneShot(_openSound);
    const std::vector<GroupedRewardItem> groups = GroupStackableItem(rewardData);
    _scrollRect->locked = std::ssize(groups) <= _scrollTriggerAmount;
    for (const auto& [item, data] : groups) {
        const Ref<RewardItemView> view = item->GetItemViewPrefab();
        if (!view) continue;
        Entity& shown = resolver_->Instantiate(view->Owner(), _container.Get());
        shown.Get<RewardItemView>()->SetData(data, item->GetItemIconData());
    }
}
void LevelJourneyRewardPopup::ClearRewardItem() const {
    for (Entity* view : _container->Children()) Destroy(*view);
}
void LevelJourneyRewardPopup::Close() {
    Owner().SetActive(false);
    ClearRewardItem();
}

}  // namespace game
