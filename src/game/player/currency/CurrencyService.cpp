/*
 * Keeps a balance for each currency type, saves it with each change and tells listeners about it.
 * A request comes in as a ModifyCurrencySignal or as a direct call, goes through the model, which
 * writes the file, and leaves as a CurrencyBalanceChangedSignal. The model also remembers the
 * balance before the change, so that a counter can start from the old number until it synchronises
 * the two.
 */
#include "game/player/currency/CurrencyService.h"

#include "engine/base/math/Numbers.h"
#include "engine/base/text/Format.h"
#include "game/assets/files/GenericSaveLoad.h"
#include "game/kit/signals/SignalBus.h"
#include "game/player/records/AccountSaves.h"

namespace game {
namespace {

template <class T>
int BalanceIn(const std::map<T, int>& table, T type) {
    // Looks up without adding an entry, as operator[] would, so reading a balance never alters the
    // table that gets saved.
    const auto found = table.find(type);
    return found == table.end() ? 0 : found->second;
}

}  // namespace

template <class T>
CurrencyModel<T>::CurrencyModel() {
    Load();
    // Comes after Load, so that a fresh start shows no difference between the previous and the
    // current balance.
    SyncPreviousCurrencyBalance();
}

template <class T>
void CurrencyModel<T>::Load() {
    const auto saved = GenericSaveLoad::LoadSavedObject<CurrencySaveData>(SaveFileName);
    // Without a saved file the table is empty, and each balance reads as 0.
    balances_ = saved ? saved->CurrencyTable : std::map<T, int>();
}

template <class T>
void CurrencyModel<T>::Save() const {
    GenericSaveLoad::SaveObjectToFile(CurrencySaveData{balances_}, SaveFileName);
    AccountSaves::OnChanged();
}

template <class T>
void CurrencyModel<T>::Clear() {
    balances_.clear();
    // Writes the empty table, or the next Load would bring the old balances back.
    Save();
}

template <class T>
void CurrencyModel<T>::ModifyCurrency(T type, int amount) {
    int& balance = balances_[type];
    // Adding 50 to 100 leaves 100 in previous_ and 150 in the balance. The sum stops at the limits
    // of int instead of wrapping round.
    previous_[type] = std::exchange(balance, engine::SaturatingAdd(balance, amount));
    Save();
}

template <class T>
int CurrencyModel<T>::GetCurrencyBalance(T type) const {
    return BalanceIn(balances_, type);
}

template <class T>
int CurrencyModel<T>::GetPreviousCurrencyBalance(T type) const {
    return BalanceIn(previous_, type);
}

template <class T>
CurrencyService<T>::CurrencyService(CurrencyModel<T>& model, SignalBus& signalBus)
    : model_(model), signalBus_(signalBus) {
    SyncPreviousCurrencyBalance();
    subscription_ = signalBus.Subscribe<ModifyCurrencySignal<T>>({this, &CurrencyService::OnModifyCurrency});
}

template <class T>
void CurrencyService<T>::OnModifyCurrency(const ModifyCurrencySignal<T>& signal) {
    ModifyCurrency(signal.CurrencyType, signal.Amount, signal.ModifyContext);
}

template <class T>
void CurrencyService<T>::ModifyCurrency(T type, int amount, const CurrencyModifyContext& context) {
    // Changed and saved before the signal, so a listener that asks for the balance gets the new
    // one, and an exception from a listener does not undo it.
    model_.ModifyCurrency(type, amount);
    try {
        signalBus_.Fire(CurrencyBalanceChangedSignal<T>{type, amount, GetCurrencyBalance(type), context});
    } catch (const std::exception& e) {  // whoever has paid still gets what it was for
        engine::LogError(engine::Format("[{0}] Failed to modify currency {1} by {2}: {3}", "CurrencyService",
                                        engine::KeyToText(type), amount, e.what()));
    }
}

template <class T>
bool CurrencyService<T>::TrySpendCurrency(T type, int amount, const CurrencyModifyContext& context,
                                          const engine::Delegate<void()>& onSucceed) {
    // A negative amount would turn into a gain when negated below. An amount of 0 passes and is
    // announced like any other.
    if (amount < 0 || GetCurrencyBalance(type) < amount) return false;
    ModifyCurrency(type, -amount, context);
    // Runs after the new balance is saved and announced, and before the caller gets its true.
    if (onSucceed) onSucceed();
    return true;
}

// The templates are defined in this file and the header declares these two instances extern, so a
// further currency type needs its own lines in both places.
template class CurrencyModel<CurrencyType>;
template class CurrencyService<CurrencyType>;

}  // namespace game
