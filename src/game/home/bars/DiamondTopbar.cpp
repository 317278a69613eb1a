#include "game/home/bars/DiamondTopbar.h"

#include "game/kit/bus/MessageBusType.h"
#include "game/player/PlayerDataService.h"
#include "game/rewards/shop/OpenShopData.h"
#include "game/ui/parts/Amounts.h"

namespace game {

BalanceCounter::View DiamondTopbar::GetView() const {
    return {*lbDiamond, diamondAnm.Get(), PlayerDataService::Instance().GetRuby(), 0.5};
}

void DiamondTopbar::OnClickDiamondIcon() const { OpenShop(ShopItemType::Diamond); }

void DiamondTopbar::OnEnabled() {
    BalanceCounter::OnEnabled();
    messages_.Add(MessageBusType::DiamondChanged, {this, &DiamondTopbar::OnChanged});
    messages_.Add(MessageBusType::DiamondChangedDelayForMenuShow, {this, &DiamondTopbar::OnChanged});
    // While the counter was off, another tab may have paid some.
    if (CurrentValue != -1) ShowAmount(*lbDiamond, CurrentValue = GetView().balance);
}

}  // namespace game
