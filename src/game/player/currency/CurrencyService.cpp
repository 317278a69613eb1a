#include "game/player/currency/CurrencyService.h"

#include "game/assets/files/GenericSaveLoad.h"
#include "game/kit/signals/SignalBus.h"

namespace game {
namespace {

constexpr const char* kSaveFileName = "CurrencyServiceSave";

struct CurrencySaveData {
    std::map<CurrencyType, int> CurrencyTable;
    DESCRIBED(CurrencySaveData, CurrencyTable)
};

}  // namespace

template <class T>
CurrencyService<T>::CurrencyService(SignalBus& signalBus) : signalBus_(signalBus) {
    if (const auto saved = GenericSaveLoad::LoadObjectFromFile<CurrencySaveData>(kSaveFileName)) {
        balances_ = saved->CurrencyTable;
    }
}

template <class T>
int CurrencyService<T>::GetCurrencyBalance(T type) const {
    const auto found = balances_.find(type);
    return found == balances_.end() ? 0 : found->second;
}

template <class T>
void CurrencyService<T>::ModifyCurrency(T type, int amount, const CurrencyModifyContext& context) {
    const int balance = balances_[type] += amount;
    GenericSaveLoad::SaveObjectToFile(CurrencySaveData{balances_}, kSaveFileName);
    try {
        signalBus_.Fire(CurrencyBalanceChangedSignal<T>{type, amount, balance, context});
    } catch (const std::exception& e) {  // whoever has paid still gets what it was for
        engine::LogError(std::string("[CurrencyService] Failed to tell of a new balance: ") + e.what());
    }
}

template <class T>
bool CurrencyService<T>::TrySpendCurrency(T type, int amount, const CurrencyModifyContext& context,
                                          const engine::Delegate<void()>& onSucceed) {
    if (GetCurrencyBalance(type) < amount) return false;
    ModifyCurrency(type, -amount, context);
    if (onSucceed) onSucceed();
    return true;
}

template class CurrencyService<CurrencyType>;

}  // namespace game
