#include "engine/ui/Label.h"
#include "game/ads/AdHelper.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/analytics/IDFAHelper.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/features/RewardFeatures.h"
#include "game/kit/Singleton.h"
#include "game/player/currency/CurrencyServiceAnalytics.h"
#include "game/ui/parts/Amounts.h"
#include "game/ui/views/SVView.h"

namespace game {

// Offers coins for a rewarded video. It closes before the video ends; CurrencyServiceInstaller's listener pays.
class GetMoreCoinsPopup : public SVView {
public:
    static constexpr const char *REWARD_AD_PLACEMENT_ID = "out_of_coins", *POPUP_NAME = "get_more_coin";

    engine::Ref<engine::Label> _receivedCoinAmountText;

    void OnSet(const engine::Any&) override {
        AnalyticsHelper::LogAnalyticDic(CurrencyServiceAnalytics::kPopupImpression,
                                        CurrencyServiceAnalytics::GetPopupImpressionEventParams(POPUP_NAME));
        ShowAmount(*_receivedCoinAmountText,
                   Singleton::FeatureConfig().CurrencyConfig.Config().CoinConfig.GetMoreCoinsAmount);
    }
    void OnGetCoinButtonClicked() {
        if (isClosing) return;
        LogClick("claim");
        IDFAHelper::CheckAndShowPopupToViewRW(
            [] { AdHelper::ShowRewardedVideoAds(TypeReward::GetMoreCoins, "GetMoreCoinsPopup", ""); },
            REWARD_AD_PLACEMENT_ID);
        OnClose();
    }
    void OnCloseButtonClicked() {
        if (isClosing) return;
        LogClick("close");
        OnClose();
    }
    void OnKeyBack() override { OnCloseButtonClicked(); }
    DESCRIBED(GetMoreCoinsPopup, _receivedCoinAmountText, OnGetCoinButtonClicked, OnCloseButtonClicked)

private:
    static void LogClick(const std::string& option) {
        AnalyticsHelper::LogAnalyticDic(CurrencyServiceAnalytics::kPopupClick,
                                        CurrencyServiceAnalytics::GetPopupClickEventParams(POPUP_NAME, option));
    }
};

}  // namespace game
