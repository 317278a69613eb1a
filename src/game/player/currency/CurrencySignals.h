#pragma once
// What the whole game hears of coins.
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

template <class T>
struct CurrencyBalanceChangedSignal {
    T CurrencyType{};
    int ChangedAmount = 0, FinalBalance = 0;
    CurrencyModifyContext ModifyContext;
};
struct CoinSpendEffectCompletedSignal {  // the coins have arrived
    CurrencyModifyContext ModifyContext;
};

}  // namespace game
