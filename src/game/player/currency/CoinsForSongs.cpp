/*
 * Turns a number of songs into coins and asks for a payment by signal, so that it needs no
 * currency service itself.
 */
#include "game/player/currency/CoinsForSongs.h"

#include "game/config/features/FeatureConfig.h"
#include "game/config/features/RewardFeatures.h"
#include "game/kit/Singleton.h"
#include "game/kit/signals/SignalBus.h"
#include "game/player/currency/CurrencySignals.h"

namespace game {

int CoinsForSongs::Worth(int songs) {
    const auto& [isOn, config] = Singleton::FeatureConfig().CurrencyConfig.FetchConfigs();
    constexpr int kMost = 1'000'000;  // for each, whatever the configuration says
    // 3 songs at a cost of 200 give 600. A negative number of songs counts as none.
    return isOn ? std::max(songs, 0) * std::clamp(config.CoinConfig.SongCoinCost, 0, kMost) : 0;
}

void CoinsForSongs::Pay(int coins, const std::string& reason, SignalBus& signals) {
    // InstanceUpdate makes the coin counter show the new balance at once, without flying coins.
    signals.Fire(ModifyCurrencySignal<CurrencyType>{
        CurrencyType::Coin, coins, {.ModifyReason = reason, .InstanceUpdate = true}});
}

}  // namespace game
