#include <fmt/format.h>

#include "engine/ui/Label.h"
#include "game/ads/AdHelper.h"

namespace game {

// Offers diamonds for a video; AdHelper pays them.
class RubyShopController : public engine::Component {
public:
    engine::Ref<engine::Label> txtFreeRubyGet;
    void ShowVideoAds() const { AdHelper::ShowRewardedVideoAds(TypeReward::Ruby, "BuyDiamondPopUp", "diamond_shop"); }
    DESCRIBED(RubyShopController, txtFreeRubyGet, ShowVideoAds)

private:
    void OnEnabled() override { txtFreeRubyGet->SetText(fmt::format("×{}", AdHelper::DiamondsForVideo())); }
};

}  // namespace game
