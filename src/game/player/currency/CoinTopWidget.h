/*
 * Declares a counter that gets its services through Construct and its news through signals and
 * messages. Changes pass through a queue of gains and two tweens, one for the number and one for
 * the pulse, while routines carry the flights and the tooltip. The public fields are settings that
 * the description macro lists, and the private ones hold the state that the handlers share.
 */
#pragma once
#include <deque>
#include "engine/motion/Tween.h"
#include "engine/scene/Component.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/container/Injected.h"
#include "game/kit/signals/SignalBus.h"
#include "game/kit/signals/SubscriptionBag.h"
#include "game/player/currency/CurrencyService.h"

namespace engine {
class Button;
class Clip;
class Label;
class Sprite;
}  // namespace engine

namespace game {

class CurrencyTooltip;

// The coin counter of the menus. Coins fly between it and whatever changed the balance, and a gain is counted up only
// when they arrive. A tap offers more coins for a video. It hides itself while the coin feature is off.
class CoinTopWidget : public engine::Component, public Injected<CoinTopWidget> {
public:
    engine::Ref<engine::Button> _topWidgetButton;
    engine::Ref<engine::Entity> _coinWidgetContent;  // pulses with each coin
    engine::Ref<engine::Label> _coinText;
    engine::Ref<engine::Entity> _coinIcon;
    engine::Ref<engine::Clip> _coinGainAudioClip, _coinSpendAudioClip;
    float _sfxVolume = 1;
    // Sets when CoinSpendEffectCompletedSignal is fired. The counting of the number has its own,
    // fixed duration.
    float _coinEffectDuration = 4;  // seconds
    engine::Ref<engine::Sprite> _flyingCoin;
    // Coins in each flight, whatever the amount: a gain of 1 and one of 500 look alike.
    int _coinsInFlight = 6;
    engine::Vec2 _tooltipPositionOffset{0};

    // Only stores the pointers. Either service may be null, in which case OnCreated switches the
    // widget off.
    void Construct(Container& resolver, SignalBus* signalBus, CurrencyService<CurrencyType>* currencyService);
    engine::Vec3 GetCoinIconWorldPosition() const;
    DESCRIBED(CoinTopWidget, _topWidgetButton, _coinWidgetContent, _coinText, _coinIcon, _coinGainAudioClip,
              _coinSpendAudioClip, _sfxVolume, _coinEffectDuration, _flyingCoin, _coinsInFlight, _tooltipPositionOffset)

private:
    // The balance before and after one change: a gain of 50 on top of 100 is {100, 150}.
    struct Count {
        int from, to;
    };

    void OnCreated() override;
    void OnEnabled() override;
    void OnFirstFrame() override;
    // The subscriptions call methods of this object, so they have to end with it.
    void OnDestroyed() override {
        subscriptions_.Dispose();
        messages_.Clear();
    }

    void OnCurrencyChanged(const CurrencyBalanceChangedSignal<CurrencyType>& change);
    void OnPlayCoinParticleSignal(const PlayCoinEffect& signal);
    void OnCurrencyTooltipToggleSignal(const CurrencyTooltipToggleSignal& signal);
    void OnTopWidgetButtonClicked();

    engine::Routine Fly(engine::Ref<engine::Entity> from, engine::Ref<engine::Entity> to, CoinEffectType kind);
    void OnCoinParticleCollision(int);
    void StartCount(Count count);
    void ShowBalance();
    void Show(int coins) const;
    engine::Routine ToggleTooltipMessage(bool isActive, std::string message, float delay);

    Container* objectResolver_ = nullptr;
    SignalBus* signalBus_ = nullptr;
    CurrencyService<CurrencyType>* currencyService_ = nullptr;
    SubscriptionBag subscriptions_;
    MessageSubscriptions messages_;
    // Oldest first: OnCurrencyChanged adds at the back, OnCoinParticleCollision takes from the
    // front, and OnEnabled drops the rest.
    std::deque<Count> waitingGains_;
    engine::Tween count_, pulse_;
    // Empty until ToggleTooltipMessage first needs it.
    engine::Ref<CurrencyTooltip> tooltip_;
    // Overwritten by each change, which is why Fly works on a copy.
    CurrencyModifyContext lastCurrencyModifyContext_;
    // Set in OnFirstFrame once the service is known to be there. Until then OnEnabled does
    // nothing.
    bool isStarted_ = false;
};

}  // namespace game
