#include "game/session/losing/screen/ReviveWithCoins.h"

#include "engine/base/math/Numbers.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/features/RewardFeatures.h"
#include "game/effects/scenes/EffectTouchStart.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/kit/Singleton.h"
#include "game/kit/signals/SignalBus.h"
#include "game/player/inventory/Counter.h"
#include "game/session/losing/Revival.h"
#include "game/session/losing/ReviveSignals.h"
#include "game/songs/ConfigSongDataItem.h"
#include "game/ui/parts/Amounts.h"

namespace game {
namespace {

constexpr const char* REVIVE_TYPE = "coin";

}  // namespace

void ReviveWithCoins::Construct(SignalBus* signalBus, CurrencyService<CurrencyType>* currencyService) {
    signalBus_ = signalBus;
    currencyService_ = currencyService;
}

void ReviveWithCoins::Init() {
    if (!CheckForValidRemoteConfigs() || !currencyService_ || std::exchange(isSubscribed_, true)) return;
    signalBus_->Subscribe<CoinSpendEffectCompletedSignal>({this, &ReviveWithCoins::OnCoinSpendEffectCompleted});
}

// --- the price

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
    if (!CheckForValidRemoteConfigs()) return false;
    revivePrice_ = CalculateRevivePrice();
    return (currencyService_ ? currencyService_->GetCurrencyBalance(CurrencyType::Coin) : 0) >= revivePrice_;
}

void ReviveWithCoins::UpdateVisuals() {
    const bool isInsufficient = !HasSufficientCoins();
    ShowAmount(*coinText, revivePrice_);
    signalBus_->Fire(ReviveInsufficientCoinsSignal{isInsufficient});
}

// --- the purchase

void ReviveWithCoins::OnButtonReviveWithCoinsClicked() {
    if (isRevivePurchased_ || !Revival::IsAwaited()) return;
    const CurrencyModifyContext context{.ModifySourceTransform = Owner(),
                                        .ModifyReason = CURRENCY_MODIFY_REASON,
                                        .ModifySourceId = Revival::Song().IdToString(),
                                        .AutoPlayEffects = true};
    try {
        isRevivePurchased_ = currencyService_
                                 ? currencyService_->TrySpendCurrency(CurrencyType::Coin, revivePrice_, context)
                                 : revivePrice_ <= 0;
    } catch (const std::exception& e) {
        return engine::LogError(std::string("[ReviveWithCoins] Failed to purchase revive with coins: ") + e.what());
    }
    AnalyticsHelper::LogEventSongReviveClick(Revival::Song(), Revival::Count(), isRevivePurchased_, Revival::kSongMode,
                                             REVIVE_TYPE);
    if (!isRevivePurchased_) return;
    if (revivePrice_ > 0) waiting_ = StartStep(ReviveAnyway());
    else Revive();
}

void ReviveWithCoins::OnCoinSpendEffectCompleted(const CoinSpendEffectCompletedSignal& signal) {
    if (isRevivePurchased_ && signal.ModifyContext.ModifyReason == CURRENCY_MODIFY_REASON) Revive();
}

// A scene may have no counter from which the coins fly.
engine::Routine ReviveWithCoins::ReviveAnyway() {
    co_await engine::Seconds(longestEffect);
    Revive();
}

void ReviveWithCoins::Revive() {
    waiting_.End();
    isRevivePurchased_ = false;
    AnalyticsHelper::LogEventSongRevive(Revival::Song(), Revival::Count(), Revival::kSongMode, REVIVE_TYPE);
    Revival::Grant({.withShield = true});
    // Nothing is rewound, so the song waits for the player's tap.
    if (auto* hints = engine::TheWorld().FindAny<EffectTouchStart>()) hints->ShowEffectTouch(true);
}

}  // namespace game
