#pragma once
#include "engine/base/events/Delegate.h"
#include "game/kit/signals/Subscription.h"
#include "game/player/currency/CurrencySignals.h"

namespace game {

class SignalBus;

struct CurrencySaveData {
    std::map<CurrencyType, int> CurrencyTable;
    DESCRIBED(CurrencySaveData, CurrencyTable)
};

// The saved balances, in a file of their own that is written with every change.
template <class T>
class CurrencyModel {
public:
    static constexpr const char* SaveFileName = "CurrencyServiceSave";

    CurrencyModel();
    void Load();
    void Save() const;
    void Clear();
    void ModifyCurrency(T type, int amount);
    int GetCurrencyBalance(T type) const;
    int GetPreviousCurrencyBalance(T type) const;  // before the last change, unless synchronised since
    void SyncPreviousCurrencyBalance() { previous_ = balances_; }

private:
    std::map<T, int> balances_, previous_;
};

// Changes the balances and announces every change. The profile's `coin` is none of them: players call it tokens.
template <class T>
class CurrencyService {
public:
    CurrencyService(CurrencyModel<T>& model, SignalBus& signalBus);
    void Dispose() const { subscription_.Dispose(); }

    void ModifyCurrency(T type, int amount, const CurrencyModifyContext& context);
    // False, and nothing changes, when the balance does not suffice or the amount is negative.
    bool TrySpendCurrency(T type, int amount, const CurrencyModifyContext& context,
                          const engine::Delegate<void()>& onSucceed = {});
    int GetCurrencyBalance(T type) const { return model_.GetCurrencyBalance(type); }
    int GetPreviousCurrencyBalance(T type) const { return model_.GetPreviousCurrencyBalance(type); }
    void SyncPreviousCurrencyBalance() { model_.SyncPreviousCurrencyBalance(); }  // a counter has shown the change

private:
    void OnModifyCurrency(const ModifyCurrencySignal<T>& signal);

    CurrencyModel<T>& model_;
    SignalBus& signalBus_;
    Subscription subscription_;
};
extern template class CurrencyModel<CurrencyType>;
extern template class CurrencyService<CurrencyType>;

// How many coins something is worth.
template <class T>
class ICurrencyCalculator {
public:
    virtual ~ICurrencyCalculator() = default;
    virtual int Calcuate(const T& earned) const = 0;
};

}  // namespace game
