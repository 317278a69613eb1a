#include "game/rewards/shop/ShopCoins.h"

#include "game/config/ConfigManager.h"
#include "game/config/app/GameConfigModel.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/kit/composition/GameService.h"
#include "game/player/PlayerDataService.h"
#include "game/player/currency/CurrencyService.h"

namespace game::ShopCoins {
namespace {

CurrencyService<CurrencyType>* Purse() { return FindGameService<CurrencyService<CurrencyType>>(); }

}  // namespace

std::vector<Pack> Packs() {
    const std::vector<int>& prices = ConfigManager::Instance().GameConfigsFrb().coins_exchange_prices;
    const std::vector<int>& amounts = ConfigManager::Instance().GameConfigs().coins_exchange_values;
    std::vector<Pack> packs;
    for (std::size_t i = 0; i < std::min(prices.size(), amounts.size()); ++i) packs.push_back({prices[i], amounts[i]});
    return packs;
}

bool AreTokens() { return !Purse(); }
int Balance() {
    return AreTokens() ? PlayerDataService::Instance().GetCoin() : Purse()->GetCurrencyBalance(CurrencyType::Coin);
}
void Add(int amount, const char* reason) {
    if (AreTokens()) return PlayerDataService::Instance().AddCoin(amount);
    Purse()->ModifyCurrency(CurrencyType::Coin, amount, {.ModifyReason = reason, .InstanceUpdate = true});
}

}  // namespace game::ShopCoins
