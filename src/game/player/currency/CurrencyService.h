#pragma once
#include "engine/base/events/Delegate.h"
#include "game/player/currency/CurrencySignals.h"

namespace game {

class SignalBus;

// Keeps the balances, in a file of their own, and tells of every change. The coins of the profile are other ones.
template <class T>
class CurrencyService {
public:
    explicit CurrencyService(SignalBus& signalBus);

    int GetCurrencyBalance(T type) const;
    void ModifyCurrency(T type, int amount, const CurrencyModifyContext& context);
    // False, and nothing changes, when the balance does not suffice.
    bool TrySpendCurrency(T type, int amount, const CurrencyModifyContext& context,
                          const engine::Delegate<void()>& onSucceed = {});

private:
    SignalBus& signalBus_;
    std::map<T, int> balances_;
};
extern template class CurrencyService<CurrencyType>;

}  // namespace game
