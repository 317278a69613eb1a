/*
 * Plays a timed opening of a box and then passes the rewards on as a list for the item reward
 * popup. OnSet starts the routine Open, which waits a second, plays the animation, announces its
 * end, loads the popup and closes the box, in that order. Nothing is credited to the player here.
 */
#include "engine/motion/animators/Animator.h"
#include "game/kit/bus/MessageBus.h"
#include "game/rewards/QuestPack.h"
#include "game/rewards/items/GlobalItemRewardController.h"
#include "game/rewards/items/ItemManager.h"
#include "game/ui/views/SVView.h"
#include "game/ui/views/SV_Root.h"

namespace game {

// A box that opens by itself, and then hands a pack's rewards (its data) to the item reward popup.
class OpenMissionGiftBox : public SVView {
public:
    engine::Ref<engine::Animator> animator;

    void OnSet(const engine::Any& given) override { StartStep(Open(given.Or(std::vector<QuestReward>()))); }
    DESCRIBED(OpenMissionGiftBox, animator)

private:
    // Takes the rewards by value, so they live in the routine across its waits.
    engine::Routine Open(std::vector<QuestReward> rewards) {
        co_await engine::Seconds(1);
        animator->PlayFrom("Open", 0);
        // The test of Active lets a box that was switched off go on to the popup instead of
        // waiting for an animation that may stand still.
        co_await engine::Until([this] { return !Active() || animator->StateTime() >= 0.8; });
        MessageBus::Announce({MessageBusType::RewardBoxAnimFinished, {}});
        GlobalItemRewardPopupDataList list;
        for (const QuestReward& reward : rewards) {
            list.ItemDataList.emplace_back(GlobalItemRewardPopupType::SimpleItem, reward.GetName(),
                                           reward.GetDescription(),
                                           ItemManager::GetItemIcon(engine::KeyToText(reward.type)), reward.quantity);
        }
        SV_Root::Instance().LoadPopup(PopupID::GlobalItemRewardPopup, std::move(list));
        OnClose();
    }
};

}  // namespace game
