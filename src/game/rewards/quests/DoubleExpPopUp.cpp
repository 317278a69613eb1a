/*
 * Fills one popup for two offers and starts the rewarded video that the player accepts. OnSet
 * stores which offer it is in isDailyReward_, and WatchAds reads that flag again to choose the
 * analytics events and the reward type, so OnSet has to run first. The reward itself is not paid
 * here: the type handed to AdHelper tells what the video is for.
 */
#include "engine/ui/Label.h"
#include "game/ads/AdHelper.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/app/stack/SSController.h"
#include "game/config/ConfigManager.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/result/ResultSceneController.h"
#include "game/rewards/items/GlobalItemRewardSongItem.h"
#include "game/ui/LocalizationData.h"
#include "game/ui/parts/Amounts.h"

namespace game {

// Offers a video for double experience or, with the data true, for the day's diamonds and tokens on top.
class DoubleExpPopUp : public SSController {
public:
    std::vector<engine::Ref<engine::Entity>> ctOff;  // seen only in the daily offer
    engine::Ref<engine::Label> lbTitle, lbContent, lbTime1, lbRuby, lbCoin;

    void OnSet(const engine::Any& data) override {
        isDailyReward_ = data.Or(false);
        // Tests the data itself, not the flag taken from it.
        if (!data) AnalyticsHelper::LogNormalAnalytic("1st_VideoAdspopup_ShowPopUp", "", "");
        const GameConfigFirebase& config = ConfigManager::Instance().GameConfigsFrb();
        std::vector<int> offer = config.DailyAdOfferReward;  // diamonds, tokens, minutes
        // Works on a copy, so the config keeps its own list. A short list is filled up with zeros
        // and a long one cut, which keeps the indexes 0 to 2 valid: {20, 5} becomes {20, 5, 0}.
        offer.resize(3);
        for (const auto& part : ctOff) part->SetActive(isDailyReward_);
        lbTitle->SetText(LocalizationData::Get(isDailyReward_ ? "536" : "527"));
        lbContent->SetText(LocalizationData::Get(isDailyReward_ ? "537" : "offer.double"));
        lbTime1->SetText(isDailyReward_
                             ? LocalizationData::Fill("amount.minutes", {{"{0}", offer[2]}})
                             : LocalizationData::Fill("amount.hours", {{"{0}", config.timeForDoubleEXPMar1}}));
        lbRuby->SetNumber(offer[0]);
        ShowAmount(*lbCoin, offer[1]);
    }
    void WatchAds() {
        // A tap while the popup is on its way out must not ask for a second video.
        if (IsClosing) return;
        OnClose();
        if (isDailyReward_) {
            AnalyticsHelper::LogNormalAnalytic("DailyAdsPopUp_Click", "", "");
            return AdHelper::ShowRewardedVideoAds(TypeReward::DailyReward, "DoubleExpPopUp", "Daily Ads pop up");
        }
        ResultSceneController::CheckAndSentEvent("first_ads");
        AnalyticsHelper::LogNormalAnalytic("1st_VideoAdspopup_click", "", "");
        AdHelper::ShowRewardedVideoAds(TypeReward::DoubleExp, "DoubleExpPopUp", "First reward ads pop up");
    }
    DESCRIBED(DoubleExpPopUp, ctOff, lbTitle, lbContent, lbTime1, lbRuby, lbCoin, WatchAds)

private:
    bool isDailyReward_ = false;
};

}  // namespace game
