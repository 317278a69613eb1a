#include "game/player/currency/CurrencyServiceAnalytics.h"

#include "engine/base/text/Text.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/app/SceneManager.h"
#include "game/kit/signals/SignalBus.h"

namespace game {
namespace {

std::string Location() {
    return engine::KeyToText(static_cast<SceneLocationForAnalytics>(SceneManager::Instance().SceneLocation));
}

}  // namespace

CurrencyServiceAnalytics::CurrencyServiceAnalytics(SignalBus& signalBus)
    : subscription_(signalBus.Subscribe<CurrencyBalanceChangedSignal<CurrencyType>>(&OnCurrencyBalanceChanged)) {}

void CurrencyServiceAnalytics::OnCurrencyBalanceChanged(const CurrencyBalanceChangedSignal<CurrencyType>& change) {
    AnalyticsHelper::LogAnalyticDic(
        kBalanceChanged, GetBalanceChangeEventParams(change.CurrencyType, change.ChangedAmount, change.FinalBalance,
                                                     change.ModifyContext));
}

AnalyticsParameters CurrencyServiceAnalytics::GetBalanceChangeEventParams(CurrencyType type, int changedAmount,
                                                                          int totalBalance,
                                                                          const CurrencyModifyContext& context) {
    return {{"type", changedAmount < 0 ? "spend" : "collect"},
            {"currency_type", engine::ToLower(engine::KeyToText(type))},
            {"changed_amount", std::abs(changedAmount)},
            {"total_balance", totalBalance},
            {"source", context.ModifyReason},
            {"source_id", context.ModifySourceId},
            {"location", Location()}};
}

AnalyticsParameters CurrencyServiceAnalytics::GetPopupImpressionEventParams(const std::string& popupName) {
    const int count = AnalyticsHelper::GetAccumulatedCount(kPopupImpression);
    AnalyticsHelper::SetAccummulatedCount(kPopupImpression, count + 1);
    return {{"accumulated_count", count}, {"pu_name", popupName}, {"location", Location()}};
}

AnalyticsParameters CurrencyServiceAnalytics::GetPopupClickEventParams(const std::string& popupName,
                                                                       const std::string& option) {
    return {{"pu_name", popupName}, {"location", Location()}, {"option", option}};
}

}  // namespace game
