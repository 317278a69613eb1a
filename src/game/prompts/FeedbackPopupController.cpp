#include "engine/files/Settings.h"
#include "engine/ui/Label.h"
#include "engine/ui/widgets/TextField.h"
#include "engine/ui/widgets/Toggle.h"
#include "engine/web/WebRequest.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/kit/logging/LogV2.h"
#include "game/prompts/FeedbackDataModel.h"
#include "game/prompts/RatingCount.h"
#include "game/ui/LocalizationData.h"
#include "game/ui/views/SVView.h"

namespace game {
namespace {

using LocalizationData::Get;

engine::Task<> Upload(std::string text) {
    const engine::Settings& settings = engine::TheSettings();
    const auto request = engine::WebRequest::PostForm(
        settings.Text("feedback.url"), {{"game_id", settings.Text("feedback.game_id")}, {"feedback", text}});
    co_await request->Send();
    if (request->Succeeded()) LogV2::Log("Upload feedback succeed");
    else LogV2::LogError(request->Error());
}

}  // namespace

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
        AnalyticsHelper::LogPairs("rating_impression", {{"accumulated_count", RatingCount::Next()}});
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
