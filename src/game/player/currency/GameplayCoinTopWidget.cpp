#include "game/player/currency/GameplayCoinTopWidget.h"

#include "engine/particles/Particles.h"
#include "game/audio/AudioEffectManager.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/features/RewardFeatures.h"
#include "game/kit/Singleton.h"
#include "game/kit/signals/SignalBus.h"
#include "game/ui/parts/Amounts.h"

namespace game {
namespace {

constexpr double kCountSeconds = 0.5;

}  // namespace

void GameplayCoinTopWidget::OnCreated() {
    if (!currencyService_ || !Singleton::FeatureConfig().CurrencyConfig.Config().UsingReviveWithCoins) {
        return Owner().SetActive(false);
    }
    signalBus_->Subscribe<CurrencyBalanceChangedSignal<CurrencyType>>(
        {this, &GameplayCoinTopWidget::OnCurrencyChanged});
    signalBus_->Subscribe<CurrencyTopWidgetToggleSignal>(
        {*this, [this](const CurrencyTopWidgetToggleSignal& toggle) { Owner().SetActive(toggle.IsActive); }});
}

void GameplayCoinTopWidget::OnEnabled() {
    if (currencyService_) ShowAmount(*coinText, currencyService_->GetCurrencyBalance(CurrencyType::Coin));
}

void GameplayCoinTopWidget::OnCurrencyChanged(const CurrencyBalanceChangedSignal<CurrencyType>& change) {
    if (!Active() || change.ChangedAmount >= 0 || !change.ModifyContext.AutoPlayEffects) return;
    if (change.ModifyContext.ModifyReason != "revive_with_coin") return;
    CountAmount(*coinText, change.FinalBalance - change.ChangedAmount, change.FinalBalance, kCountSeconds)
        .SetEase(engine::Ease::Linear);
    StartStep(Fly(change.ModifyContext));
}

engine::Routine GameplayCoinTopWidget::Fly(CurrencyModifyContext context) {
    AudioEffectManager::Instance().PlaySound(coinSpendAudioClip);
    coinSpendEffectSystem->attractors.at(0).object = context.ModifySourceTransform;
    coinSpendEffectSystem->Restart();
    co_await engine::Seconds(coinSpendEffectDuration);
    signalBus_->Fire(CoinSpendEffectCompletedSignal{context});
    currencyService_->SyncPreviousCurrencyBalance();
}

}  // namespace game
