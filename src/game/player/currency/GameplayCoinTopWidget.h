#pragma once
#include "engine/scene/Component.h"
#include "game/kit/container/Injected.h"
#include "game/player/currency/CurrencyService.h"

namespace engine {
class Clip;
class Label;
class Particles;
}  // namespace engine

namespace game {

// The player's coins, beside an offer that can be paid with them. What is spent flies from here to what it buys.
class GameplayCoinTopWidget : public engine::Component, public Injected<GameplayCoinTopWidget> {
public:
    engine::Ref<engine::Label> coinText;
    engine::Ref<engine::Particles> coinSpendEffectSystem;
    engine::Ref<engine::Clip> coinSpendAudioClip;
    float coinSpendEffectDuration = 3;  // seconds

    void Construct(SignalBus* signalBus, CurrencyService<CurrencyType>* currencyService) {
        signalBus_ = signalBus;
        currencyService_ = currencyService;
    }
    DESCRIBED(GameplayCoinTopWidget, coinText, coinSpendEffectSystem, coinSpendAudioClip, coinSpendEffectDuration)

private:
    void OnCreated() override;
    void OnEnabled() override;
    void OnCurrencyChanged(const CurrencyBalanceChangedSignal<CurrencyType>& change);
    engine::Routine Fly(CurrencyModifyContext context);

    SignalBus* signalBus_ = nullptr;
    CurrencyService<CurrencyType>* currencyService_ = nullptr;
};

}  // namespace game
