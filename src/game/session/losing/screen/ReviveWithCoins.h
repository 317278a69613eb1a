#pragma once
#include "engine/scene/Component.h"
#include "game/kit/container/Injected.h"
#include "game/player/currency/CurrencyService.h"

namespace engine {
class Label;
}

namespace game {

// Sells a revive for coins: the more the further the player got. The play goes on when they have flown to the tile.
class ReviveWithCoins : public engine::Component, public Injected<ReviveWithCoins> {
public:
    static constexpr const char* CURRENCY_MODIFY_REASON = "revive_with_coin";

    engine::Ref<engine::Label> coinText;
    float longestEffect = 1.5f;  // seconds that it waits for them

    void Construct(SignalBus* signalBus, CurrencyService<CurrencyType>* currencyService);
    void Init();
    static bool CheckForValidRemoteConfigs();
    static int CalculateRevivePrice();
    bool HasSufficientCoins();
    void UpdateVisuals();
    void OnButtonReviveWithCoinsClicked();

    DESCRIBED(ReviveWithCoins, coinText, longestEffect)

private:
    void OnCoinSpendEffectCompleted(const CoinSpendEffectCompletedSignal& signal);
    engine::Routine ReviveAnyway();
    void Revive();

    SignalBus* signalBus_ = nullptr;
    CurrencyService<CurrencyType>* currencyService_ = nullptr;
    int revivePrice_ = 0;
    bool isSubscribed_ = false;
    bool isRevivePurchased_ = false;  // paid for, while the coins still fly
    engine::Started waiting_;
};

}  // namespace game
