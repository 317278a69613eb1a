// Asks whether the player likes the game, and what is wrong with it.
#include <fmt/format.h>

#include "engine/files/Preferences.h"
#include "engine/files/Settings.h"
#include "engine/ui/Label.h"
#include "engine/ui/widgets/Button.h"
#include "engine/ui/widgets/TextField.h"
#include "engine/ui/widgets/Toggle.h"
#include "engine/web/WebRequest.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/config/ConfigManager.h"
#include "game/config/abtest/AbtestController.h"
#include "game/config/app/GameInfo.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/kit/Singleton.h"
#include "game/kit/logging/LogV2.h"
#include "game/player/GlobalService.h"
#include "game/rewards/prompts/FeedbackDataModel.h"
#include "game/ui/LocalizationData.h"
#include "game/ui/states/VisualState.h"
#include "game/ui/views/SVView.h"
#include "game/ui/views/SV_Root.h"
#include "game/ui/widgets/SmallWidgets.h"
#include "platform/launcher/Launcher.h"

namespace game {
namespace {

using engine::ThePreferences;
using LocalizationData::Get;

constexpr const char *kRating = "rating", *kCount = "accumulated_count";

// Both popups count their events together.
int CountEvent() {
    ThePreferences().SetInt(kCount, ThePreferences().Int(kCount) + 1);
    ThePreferences().Save();
    return ThePreferences().Int(kCount);
}

void SetRatingAfterSong(const std::string& status) {
    if (ThePreferences().Text(kRating) == "CLOSED") return;
    ThePreferences().SetInt(
        "NUMSONGSLATER",
        GlobalService::CountSongStart() + ConfigManager::Instance().GameConfigsFrb().rating_pop_up.re_open_after);
    ThePreferences().SetText(kRating, status);
    ThePreferences().Save();
}

engine::Task<> Upload(std::string text) {
    const engine::Settings& settings = engine::TheSettings();
    const auto request = engine::WebRequest::PostForm(
        settings.Text("feedback.url"), {{"game_id", settings.Text("feedback.game_id")}, {"feedback", text}});
    co_await request->Send();
    if (request->Succeeded()) LogV2::Log("Upload feedback succeed");
    else LogV2::LogError(request->Error());
}

}  // namespace

FeedbackDataModel FeedbackDataModel::UserFeedback() { return {Get("58"), Get("59"), Get("62"), "UserFeedback"}; }
FeedbackDataModel FeedbackDataModel::SongRequest() {
    return {Get("pu_requestsong_title"), Get("pu_requestsong_subject"), Get("pu_requestsong_btn"), "SongRequest"};
}

// The question, plainly or with stars. The answer is kept in the preference "rating" for those who open it.
class RateMessagePopup : public SVView {
public:
    engine::Ref<VisualState> ContentVS;  // plain, stars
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
        AnalyticsHelper::LogPairs("popup_rating",
                                  {{kCount, CountEvent()}, {"action", "submit"}, {"score_submit", "like"}});
        RequestNativeReview();
    }
    void OnLaterClick() {
        if (std::exchange(isAnswered_, true)) return;
        AnalyticsHelper::LogButtonClick("RateBtnClick", "Later");
        SetRatingAfterSong("LATER");
        AnalyticsHelper::LogPairs("popup_rating",
                                  {{kCount, CountEvent()}, {"action", "submit"}, {"score_submit", "dislike"}});
        OnClose();
    }
    void OnCloseClick() {
        if (std::exchange(isAnswered_, true)) return;
        SetRatingAfterSong("LATER");
        AnalyticsHelper::LogPairs("popup_rating", {{kCount, CountEvent()}, {"action", "cancel"}});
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

// Posts what the player ticks and writes, says thanks and closes. Its data is a FeedbackDataModel.
class FeedbackPopupController : public SVView {
public:
    struct Reason {
        engine::Ref<engine::Toggle> toggle;
        std::string text;  // as it is sent, whatever the player's language
        DESCRIBED(Reason, toggle, text)
    };
    std::vector<Reason> reasons;
    engine::Ref<engine::Entity> reasonList;  // not for a song request
    engine::Ref<engine::TextField> txtMessage;
    engine::Ref<engine::Label> title, subFeedBack, lbSubmitButton;
    float waitBeforeDone = 1, waitBeforeClose = 0.25f;

    void OnSet(const engine::Any& given) override {
        const FeedbackDataModel model = given.Or(FeedbackDataModel::UserFeedback());
        title->SetText(model.title);
        subFeedBack->SetText(model.subtitle);
        lbSubmitButton->SetText(model.buttonLabel);
        reasonList->SetActive(model.type == "UserFeedback");
        isSent_ = false;
    }
    void OnKeyBack() override { OnCloseButtonClicked(); }
    void OnSubmitButtonClicked() {
        if (std::exchange(isSent_, true)) return;
        const std::string text = FeedbackText();
        LogV2::Log("OnSubmitButtonClicked");
        AnalyticsHelper::LogNormal("feedback_sent");
        Upload(text);
        Track({{"action", "submit"}, {"submit_score", "dislike"}, {"type", "feedback"}, {"feedback", text}});
        Start(ThankAndClose());
    }
    void OnCloseButtonClicked() {
        if (isClosing) return;
        Track({{"action", "cancel"}, {"type", "feedback"}, {"feedback", ""}});
        AnalyticsHelper::LogNormal("feedback_close");
        EndRoutines();
        OnClose();
    }
    DESCRIBED(FeedbackPopupController, reasons, reasonList, txtMessage, title, subFeedBack, lbSubmitButton,
              waitBeforeDone, waitBeforeClose, OnSubmitButtonClicked, OnCloseButtonClicked)

private:
    std::string FeedbackText() const {
        std::string text;
        for (const Reason& reason : reasons) {
            if (reason.toggle->Active() && reason.toggle->IsOn()) text += reason.text;
        }
        return text + txtMessage->Text();
    }
    void ResetForm() const {
        for (const Reason& reason : reasons) reason.toggle->SetSilently(false);
        txtMessage->SetText("");
    }
    static void Track(AnalyticsParameters pairs) {
        AnalyticsHelper::LogPairs("rating_impression", {{kCount, CountEvent()}});
        AnalyticsHelper::LogPairs("popup_rating", std::move(pairs));
    }
    engine::Routine ThankAndClose() {
        lbSubmitButton->SetText(Get("148"));
        co_await engine::Seconds(waitBeforeDone);
        lbSubmitButton->SetText(Get("149"));
        co_await engine::Seconds(waitBeforeClose);
        ResetForm();
        OnClose();
    }

    bool isSent_ = false;
};

}  // namespace game
