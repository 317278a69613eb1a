#pragma once
#include "game/kit/signals/Subscription.h"
#include "game/kit/utilities/AnalyticsMiddlewarePipeline.h"
#include "game/player/currency/CurrencySignals.h"

namespace game {

class SignalBus;

// Reports every change of the coin balance to analytics, and builds the parameters of the coin popups' events.
class CurrencyServiceAnalytics {
public:
    static constexpr const char *kBalanceChanged = "currency_balance_changed",
                                *kPopupImpression = "currency_pu_impression", *kPopupClick = "currency_pu_click";

    explicit CurrencyServiceAnalytics(SignalBus& signalBus);
    void Dispose() const { subscription_.Dispose(); }

    static AnalyticsParameters GetBalanceChangeEventParams(CurrencyType type, int changedAmount, int totalBalance,
                                                           const CurrencyModifyContext& context);
    static AnalyticsParameters GetPopupImpressionEventParams(const std::string& popupName);  // counts the impression
    static AnalyticsParameters GetPopupClickEventParams(const std::string& popupName, const std::string& option);

private:
    static void OnCurrencyBalanceChanged(const CurrencyBalanceChangedSignal<CurrencyType>& change);
    Subscription subscription_;
};

}  // namespace game
