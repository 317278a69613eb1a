#include <fmt/format.h>

#include "engine/files/Preferences.h"
#include "engine/ui/Label.h"
#include "engine/ui/widgets/Button.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/config/ConfigManager.h"
#include "game/config/abtest/AbtestController.h"
#include "game/config/app/GameInfo.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/kit/Singleton.h"
#include "game/kit/logging/LogV2.h"
#include "game/player/GlobalService.h"
#include "game/prompts/FeedbackDataModel.h"
#include "game/prompts/RatingCount.h"
#include "game/ui/LocalizationData.h"
#include "game/ui/states/VisualState.h"
#include "game/ui/views/SVView.h"
#include "game/ui/views/SV_Root.h"
#include "game/ui/widgets/RateButton.h"
#include "platform/launcher/Launcher.h"

namespace game {
namespace {

using engine::ThePreferences;

constexpr const char* kRating = "rating";

void SetRatingAfterSong(const std::string& status) {
    if (ThePreferences().Text(kRating) == "CLOSED") return;
    ThePreferences().SetInt(
        "NUMSONGSLATER",
        GlobalService::CountSongStart() + ConfigManager::Instance().GameConfigsFrb().rating_pop_up.re_open_after);
    ThePreferences().SetText(kRating, status);
    ThePreferences().Save();
}

}  // namespace

// Asks whether the player likes the game, by two buttons or by stars. The preference "rating" keeps the answer; whoever
// opens this popup looks there first.
class RateMessagePopup : public SVView {
public:
    engine::Ref<VisualState> ContentVS;  // 0 shows two buttons, 1 the stars
    std::vector<engine::Ref<VisualState>> starVS;
    engine::Ref<engine::Button> RateBtn;
    engine::Ref<RateButton> storePage;
    engine::Ref<engine::Label> Title;

    static int GetMinStar() { return 3; }  // fewer lead to the feedback popup

    void OnSet(const engine::Any&) override {
        isAnswered_ = false;
        ContentVS->SetState(AbtestController::Instance().GetOptionAb("AB_RATING_FLOW") != -1 ? 1 : 0);
        Title->SetText(LocalizationData::Fill("rating.title", {{"{0}", Singleton::GameInfo().ProductName}}));
        OnRate(0);
    }
    void OnKeyBack() override { OnCloseClick(); }
    void OnRate(int star) {
        currentStar_ = star;
        for (int i = 0; const auto& one : starVS) one->SetState(i++ < star ? 1 : 0);
        RateBtn->SetInteractable(star > 0);
    }
    void OnStarsConfirmed() { currentStar_ >= GetMinStar() ? OnRateNowClick() : ShowFeedbackPopup(); }
    void OnRateNowClick() {
        if (std::exchange(isAnswered_, true)) return;
        AnalyticsHelper::LogButtonClick("RateBtnClick", "RateNow");
        ThePreferences().SetText(kRating, "CLOSED");
        AnalyticsHelper::LogPairs(
            "popup_rating",
            {{"accumulated_count", RatingCount::Next()}, {"action", "submit"}, {"score_submit", "like"}});
        RequestNativeReview();
    }
    void OnLaterClick() {
        if (std::exchange(isAnswered_, true)) return;
        AnalyticsHelper::LogButtonClick("RateBtnClick", "Later");
        SetRatingAfterSong("LATER");
        AnalyticsHelper::LogPairs(
            "popup_rating",
            {{"accumulated_count", RatingCount::Next()}, {"action", "submit"}, {"score_submit", "dislike"}});
        OnClose();
    }
    void OnCloseClick() {
        if (std::exchange(isAnswered_, true)) return;
        SetRatingAfterSong("LATER");
        AnalyticsHelper::LogPairs("popup_rating", {{"accumulated_count", RatingCount::Next()}, {"action", "cancel"}});
        OnClose();
    }
    void ShowFeedbackPopup() {
        if (std::exchange(isAnswered_, true)) return;
        SetRatingAfterSong("DISLIKE");
        OnClose();
        SV_Root::Instance().LoadPopup(PopupID::FeedbackPopup, FeedbackDataModel::UserFeedback());
    }
    DESCRIBED(RateMessagePopup, ContentVS, starVS, RateBtn, storePage, Title, OnRate, OnStarsConfirmed, OnRateNowClick,
              OnLaterClick, OnCloseClick, ShowFeedbackPopup)

private:
    engine::Task<> RequestNativeReview() {
        const int refused = co_await platform::ReviewManager::RequestReviewFlow();
        const int failed = refused ? 0 : co_await platform::ReviewManager::LaunchReviewFlow();
        if (refused) LogV2::LogError(fmt::format("[Android Review] Request failed: {0}", refused));
        else if (failed) LogV2::LogError(fmt::format("[Android Review] Launch failed: {0}", failed));
        else LogV2::Log("[Android Review] Native review completed");
        if (refused || failed) storePage->OpenExternalRatingUI();
        OnClose();
    }

    int currentStar_ = 0;
    bool isAnswered_ = false;
};

}  // namespace game
