#include "game/session/losing/ReviveWithCoins.h"

#include "engine/base/Numbers.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/features/RewardFeatures.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/kit/Singleton.h"
#include "game/player/PlayerDataService.h"
#include "game/tiles/Counter.h"

namespace game {

bool ReviveWithCoins::CheckForValidRemoteConfigs() {
    const auto& feature = Singleton::FeatureConfig().CurrencyConfig;
    return feature.IsEnabled() && feature.Config().UsingReviveWithCoins;
}

int ReviveWithCoins::CalculateRevivePrice() {
    const CurrencyConfig& config = Singleton::FeatureConfig().CurrencyConfig.Config();
    const auto& coins = config.CoinConfig;
    if (config.ReviveCostType == ReviveCostType::Fixed) return coins.FixedReviveCost;
    const auto low = static_cast<float>(coins.ProgressiveReviveMinCost);
    const auto high = static_cast<float>(std::max(coins.ProgressiveReviveMinCost, coins.ProgressiveReviveMaxCost));
    const auto notes = static_cast<float>(std::max<std::size_t>(1, GamePlayCore::Instance().noteDatas().size()));
    const float share = static_cast<float>(TheCounter().tile_hit) / notes;
    const float price = low + (high - low) * std::pow(share, coins.ProgressiveRevivePriceCurve);
    return static_cast<int>(engine::RoundToEven(std::clamp(price, low, high)));
}

bool ReviveWithCoins::HasSufficientCoins() {
    return CheckForValidRemoteConfigs() && PlayerDataService::Instance().GetCoin() >= CalculateRevivePrice();
}

bool ReviveWithCoins::Pay() {
    if (!HasSufficientCoins()) return false;
    PlayerDataService::Instance().AddCoin(-CalculateRevivePrice());
    return true;
}

}  // namespace game
