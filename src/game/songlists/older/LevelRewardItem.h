#pragma once
#include "engine/scene/Entity.h"
#include "engine/time/Routine.h"
#include "game/kit/bus/MessageBus.h"
#include "game/songlists/list/CellView.h"

namespace engine {
class Label;
}  // namespace engine

namespace game {

class VisualState;

// The reward for a level: locked, ready or claimed. A tap grants it at once, before any animation.
class LevelRewardItem : public ItemInSongList {
public:
    engine::Ref<engine::Label> lbDiamonds, lbCoins, lbContinueItem, lbLevelUnlock;
    engine::Ref<engine::Entity> openObj, txtOpen, txtOpenWithAds, parentContinueItem, notifiObj, box;
    engine::Ref<VisualState> look;  // by RewardLevelState
    engine::Ref<VisualState> touchZoneVS;
    bool offersVideo = false;  // players of an A/B test have to watch a video for the reward

    void InitDataForGift(int level) override;
    void ClaimBtnTap();
    static bool Claim(int level);  // false when it is not ready

    DESCRIBED(LevelRewardItem, lbDiamonds, lbCoins, lbContinueItem, lbLevelUnlock, openObj, txtOpen, txtOpenWithAds,
              parentContinueItem, notifiObj, box, look, touchZoneVS, offersVideo, ClaimBtnTap)

private:
    bool NeedsVideo() const;
    void ShowClaim(int level);
    engine::Routine Idle();
    engine::Routine CountAsSeen();

    int level_ = -1;  // -1 until a row is shown
    engine::Started idle_, seen_;
    MessageSubscriptions video_;
};

using LevelRewardItemUGUI = LevelRewardItem;

}  // namespace game
