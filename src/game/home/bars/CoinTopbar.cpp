#include "game/home/bars/CoinTopbar.h"

#include "game/kit/bus/MessageBusType.h"
#include "game/player/PlayerDataService.h"
#include "game/rewards/shop/OpenShopData.h"

namespace game {

BalanceCounter::View CoinTopbar::GetView() const {
    return {*lbCoin, coinAnm.Get(), PlayerDataService::Instance().GetCoin(), 0.2};
}

void CoinTopbar::OnClickCoinIcon() const { OpenShop(ShopItemType::Coin); }

void CoinTopbar::OnEnabled() {
    BalanceCounter::OnEnabled();
    messages_.Add(MessageBusType::CoinChanged, {this, &CoinTopbar::OnChanged});
}

}  // namespace game
