/*
 * Shows the coin balance and plays what happens when it changes. The currency service's signal
 * reaches OnCurrencyChanged, which starts a flight of coins through Fly. A gain waits in
 * waitingGains_ until an arriving coin starts its count, while a spend counts down as its coins
 * leave. Each count ends in ShowBalance, which reads the balance afresh from the service, so the
 * text settles on the real number even when several changes overlap.
 */
#include "game/player/currency/CoinTopWidget.h"

#include "engine/motion/TweenValue.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/widgets/Button.h"
#include "game/audio/AudioEffectManager.h"
#include "game/player/GlobalService.h"
#include "game/player/currency/CurrencyServiceAssetConfig.h"
#include "game/player/currency/CurrencyTooltip.h"
#include "game/player/device/HapticFeedbackController.h"
#include "game/ui/LocalizationData.h"
#include "game/ui/parts/Amounts.h"
#include "game/ui/parts/FlyingRewards.h"
#include "game/ui/views/SV_Root.h"

namespace game {

using namespace engine;

namespace {

constexpr const char *TOOLTIP_ONBOARD_MESSAGE = "coins.earnMore", *TOOLTIP_GET_MORE_COINS_MESSAGE = "coins.getMore";

constexpr double kCounting = 0.5, kPulse = 0.025;

constexpr float kPulseScale = 1.2f, kOnboardDelay = 2;

}  // namespace

void CoinTopWidget::Construct(Container& resolver, SignalBus* signalBus,
                              CurrencyService<CurrencyType>* currencyService) {
    objectResolver_ = &resolver;
    signalBus_ = signalBus;
    currencyService_ = currencyService;
}

void CoinTopWidget::OnCreated() {
    // Without its services the widget switches itself off before it subscribes to anything, so the
    // signal handlers can use both pointers unchecked.
    if (!currencyService_ || !signalBus_) return Owner().SetActive(false);
    subscriptions_
        .Add(signalBus_->Subscribe<CurrencyBalanceChangedSignal<CurrencyType>>(
            {this, &CoinTopWidget::OnCurrencyChanged}))
        .Add(signalBus_->Subscribe<PlayCoinEffect>({this, &CoinTopWidget::OnPlayCoinParticleSignal}))
        .Add(signalBus_->Subscribe<CurrencyTooltipToggleSignal>({this, &CoinTopWidget::OnCurrencyTooltipToggleSignal}));
    for (const MessageBusType type : {MessageBusType::PlayerDataSyncFinished, MessageBusType::LanguageChanged})
        messages_.Add(type, {*this, [this](const Message&) { OnEnabled(); }});
    _topWidgetButton->clicked += {this, &CoinTopWidget::OnTopWidgetButtonClicked};
}

// What changed while it was hidden, or came with the account, is not counted up afterwards.
void CoinTopWidget::OnEnabled() {
    // Gains that came before the first frame must stay in the queue, because OnFirstFrame decides
    // by them which number to show.
    if (!isStarted_) return;
    waitingGains_.clear();
    ShowBalance();
}

// A result is paid before the first frame: its coins are still to arrive.
void CoinTopWidget::OnFirstFrame() {
    if (!currencyService_) return;
    isStarted_ = true;
    if (!GlobalService::Instance().cacheIsTutorialDone) {
        Start(ToggleTooltipMessage(true, LocalizationData::Get(TOOLTIP_ONBOARD_MESSAGE), kOnboardDelay));
    }
    // After a gain from 100 to 150 this shows 100, and the arriving coins count it up.
    if (waitingGains_.empty()) ShowBalance();
    else Show(currencyService_->GetPreviousCurrencyBalance(CurrencyType::Coin));
    // Has to follow the line above: from here on the previous balance equals the current one.
    currencyService_->SyncPreviousCurrencyBalance();
}

Vec3 CoinTopWidget::GetCoinIconWorldPosition() const { return _coinIcon->Position(); }

void CoinTopWidget::OnCurrencyChanged(const CurrencyBalanceChangedSignal<CurrencyType>& change) {
    // Kept as well as used here, because a flight started later by a PlayCoinEffect signal reports
    // this context when it completes.
    const CurrencyModifyContext& context = lastCurrencyModifyContext_ = change.ModifyContext;
    // Nobody sees a hidden counter, and an instant update wants no effects: both show the new
    // balance at once and queue nothing.
    if (context.InstanceUpdate || !Active()) return ShowBalance();
    // A final balance of 150 after a change of 50 gives a count from 100 to 150; after a change of
    // -50, from 200 to 150.
    const Count count{change.FinalBalance - change.ChangedAmount, change.FinalBalance};
    const Ref<Entity> source = context.ModifySourceTransform;
    if (change.ChangedAmount > 0) {
        waitingGains_.push_back(count);
        // The gain stays queued: whoever changed the balance can fire PlayCoinEffect later, and
        // the coins of that flight start the count.
        if (!context.AutoPlayEffects) return;
        // A gain without a source flies from the entity of the canvas.
        StartStep(Fly(source ? source : Ref<Entity>(Canvas::Of(Owner())->Owner()), _coinIcon, CoinEffectType::Gain));
    } else if (change.ChangedAmount < 0 && context.AutoPlayEffects) {
        StartStep(Fly(_coinIcon, source, CoinEffectType::Spend));
        StartCount(count);
    }
}

void CoinTopWidget::OnPlayCoinParticleSignal(const PlayCoinEffect& signal) {
    // One missing end is replaced by the coin icon. With both missing, the coins would fly from
    // the icon to itself.
    if (!Active() || (!signal.FromTransform && !signal.ToTransform)) return;
    StartStep(Fly(signal.FromTransform ? signal.FromTransform : _coinIcon,
                  signal.ToTransform ? signal.ToTransform : _coinIcon, signal.EffectType));
}

Routine CoinTopWidget::Fly(Ref<Entity> from, Ref<Entity> to, CoinEffectType kind) {
    const bool isGain = kind == CoinEffectType::Gain;
    const CurrencyModifyContext context = lastCurrencyModifyContext_;  // the balance may change again meanwhile
    RewardFlight flight{.sprite = _flyingCoin, .from = from, .to = to, .count = _coinsInFlight};
    // Only a gain reacts to arriving coins. The count of a spend is started by OnCurrencyChanged.
    if (isGain) flight.onArrive = {this, &CoinTopWidget::OnCoinParticleCollision};
    FlyRewards(std::move(flight));
    AudioEffectManager::Instance().PlaySoundOneShot(isGain ? _coinGainAudioClip : _coinSpendAudioClip, _sfxVolume);
    currencyService_->SyncPreviousCurrencyBalance();
    co_await Seconds(_coinEffectDuration);
    // Fired for gains as well as spends, after the fixed _coinEffectDuration and not when the last
    // coin lands.
    signalBus_->Fire(CoinSpendEffectCompletedSignal{context});
}

// Takes at most one waiting gain for each call. With 100 to 120 and 120 to 150 waiting, the first
// call starts the first count, the second call replaces it with the other, and later calls only
// pulse.
void CoinTopWidget::OnCoinParticleCollision(int) {
    if (!waitingGains_.empty()) {
        StartCount(waitingGains_.front());
        waitingGains_.pop_front();
    }
    // Ending the running pulse sets the scale back to 1 through its OnKill, so coins that arrive
    // close together each pulse from the normal size.
    pulse_.Kill();
    pulse_ = ScaleTo(*_coinWidgetContent, kPulseScale, kPulse)
                 .SetEase(Ease::OutBack)
                 .OnComplete([] { HapticFeedbackController::Instance().PlayHaptic(); })
                 .OnKill({*this, [this] { _coinWidgetContent->SetLocalScale(Vec3(1)); }});
}

void CoinTopWidget::StartCount(Count count) {
    count_.Kill();
    count_ = TweenOf<int>(
                 *this, [count] { return count.from; }, [this](const int& coins) { Show(coins); }, count.to, kCounting)
                 .SetEase(Ease::Linear)
                 .OnComplete({this, &CoinTopWidget::ShowBalance});
}

void CoinTopWidget::ShowBalance() {
    // A count still running would write over the text at its next step. When called from the
    // count's own completion, there is nothing left to stop.
    if (!count_.Done()) count_.Kill();
    Show(currencyService_->GetCurrencyBalance(CurrencyType::Coin));
}

void CoinTopWidget::Show(int coins) const { ShowAmount(*_coinText, coins); }

void CoinTopWidget::OnCurrencyTooltipToggleSignal(const CurrencyTooltipToggleSignal& signal) {
    if (Active())
        Start(ToggleTooltipMessage(signal.IsActive, LocalizationData::Get(TOOLTIP_GET_MORE_COINS_MESSAGE), 0));
}

Routine CoinTopWidget::ToggleTooltipMessage(bool isActive, std::string message, float delay) {
    co_await NextFrame();
    // Made at the first request, even one to hide, and reused by the later ones. Without the asset
    // configuration there is no tooltip, and the request ends quietly.
    if (!tooltip_) {
        const auto* assets = objectResolver_->TryResolve<CurrencyServiceAssetConfig>();
        if (!assets) co_return;
        tooltip_ = objectResolver_->Instantiate(*assets->CurrencyTooltipPrefab, &Owner()).Get<CurrencyTooltip>();
        tooltip_->SetPersistent(true);
    }
    if (!isActive) co_return tooltip_->Hide();
    if (delay > 0) co_await Seconds(delay);
    tooltip_->Setup(Owner(), TooltipOrientation::BottomToLeft, {_tooltipPositionOffset, 0});
    tooltip_->SetMessage(std::move(message), Color());
    tooltip_->Show();
}

void CoinTopWidget::OnTopWidgetButtonClicked() {
    // Hiding returns before the message and the delay are used, so both can be empty here.
    Start(ToggleTooltipMessage(false, "", 0));
    SV_Root::Instance().LoadPopup(PopupID::GetMoreCoinsPopup);
}

}  // namespace game
