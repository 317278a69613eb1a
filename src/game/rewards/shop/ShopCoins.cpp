#include "game/rewards/shop/ShopCoins.h"

#include "game/kit/composition/GameService.h"
#include "game/player/PlayerDataService.h"
#include "game/player/currency/CurrencyService.h"

namespace game::ShopCoins {
namespace {

CurrencyService<CurrencyType>* Purse() { return FindGameService<CurrencyService<CurrencyType>>(); }

}  // namespace

bool AreTokens() { return !Purse(); }
int Balance() {
    return AreTokens() ? PlayerDataService::Instance().GetCoin() : Purse()->GetCurrencyBalance(CurrencyType::Coin);
}
void Add(int amount) {
    if (AreTokens()) return PlayerDataService::Instance().AddCoin(amount);
    Purse()->ModifyCurrency(CurrencyType::Coin, amount, {.ModifyReason = "diamond_exchange", .InstanceUpdate = true});
}

}  // namespace game::ShopCoins
