#pragma once
#include "game/home/promotion/ItemCrossPromotion.h"
#include "game/kit/bus/MessageBus.h"

namespace game {

// A single cell with an app's icon and title. It prefers apps that were not tapped yet, and shows another after a tap.
class ItemCrossPromotionSongList : public ItemCrossPromotion {
public:
    bool fillsItself = true;  // whenever it is enabled; otherwise its list does

    bool Init(const std::string& entry) override { return Apply(entry, true); }
    void OnClickPlay() override;
    bool RanCross();     // shows any app that was not tapped yet; false when there is none
    bool RanAllCross();  // any of all
    DESCRIBED(ItemCrossPromotionSongList, fillsItself)

private:
    void OnCreated() override;
    void OnEnabled() override;
    bool DrawFrom(std::vector<std::string> entries);
    MessageSubscriptions messages_;
};

}  // namespace game
