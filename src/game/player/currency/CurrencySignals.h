#pragma once
// The signals of the coin balance. They are declared only while the coin feature is on.
#include "engine/base/types/Ref.h"
#include "engine/base/types/Type.h"

namespace engine {
class Entity;
}

namespace game {

enum class CurrencyType : int { Coin = 0 };
DESCRIBED_ENUM(CurrencyType, Coin)

// Why a balance changes, and how that is to be shown.
struct CurrencyModifyContext {
    engine::Ref<engine::Entity> ModifySourceTransform{};  // coins fly from there, or to it
    std::string ModifyReason{}, ModifySourceId{};
    bool AutoPlayEffects = false;  // counters let them fly unasked
    bool InstanceUpdate = false;   // counters jump to the new balance
};

// Grants coins. To spend them, call CurrencyService::TrySpendCurrency.
template <class T>
struct ModifyCurrencySignal {
    T CurrencyType{};
    int Amount = 0;
    CurrencyModifyContext ModifyContext;
};
template <class T>
struct CurrencyBalanceChangedSignal {
    T CurrencyType{};
    int ChangedAmount = 0, FinalBalance = 0;
    CurrencyModifyContext ModifyContext;
};

enum class CoinEffectType : int { Gain = 0, Spend = 1 };
// Asks the coin counter to let coins fly. An end that is absent is the counter itself.
struct PlayCoinEffect {
    engine::Ref<engine::Entity> FromTransform{}, ToTransform{};
    int CoinAmount = 0;
    CoinEffectType EffectType = CoinEffectType::Gain;
};
struct CoinSpendEffectCompletedSignal {  // the coins have arrived
    CurrencyModifyContext ModifyContext;
};
struct CurrencyTooltipToggleSignal {  // a button says that the coins do not suffice, or stops saying so
    bool IsActive = false;
};
struct CurrencyTopWidgetToggleSignal {  // shows or hides the counter of the play scene
    bool IsActive = false;
};

}  // namespace game
