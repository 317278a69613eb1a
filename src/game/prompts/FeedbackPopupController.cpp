#include "engine/files/Settings.h"
#include "engine/ui/Label.h"
#include "engine/ui/Style.h"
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

constexpr float kPatience = 20;  // seconds

// Sends the text; true once the server has it.
engine::Task<bool> Upload(std::string text) {
    const engine::Settings& settings = engine::TheSettings();
    const auto request = engine::WebRequest::PostForm(
        settings.Text("feedback.url"), {{"game_id", settings.Text("feedback.game_id")}, {"feedback", text}});
    request->SetTimeout(kPatience);
    co_await request->Send();
    if (request->Succeeded()) LogV2::Log("Upload feedback succeed");
    else LogV2::LogError(request->Error());
    co_return request->Succeeded();
}

}  // namespace

// Posts what the player ticks and writes, says thanks and closes. What was not sent stays in the form. Its data is a
// FeedbackDataModel, and each type of it keeps its own text.
class FeedbackPopupController : public SVView {
public:
    struct Reason {
        engine::Ref<engine::Toggle> toggle;
        std::string text;  // is sent in English, whatever language the player reads
        DESCRIBED(Reason, toggle, text)
    };
    std::vector<Reason> reasons;
    engine::Ref<engine::Entity> reasonList;  // hidden when a song is requested
    engine::Ref<engine::TextField> txtMessage;
    engine::Ref<engine::Label> title, subFeedBack, lbSubmitButton;
    float waitBeforeDone = 1, waitBeforeClose = 0.25f;

    void OnSet(const engine::Any& given) override {
        typed_[model_.type] = txtMessage->Text();
        model_ = given.Or(FeedbackDataModel::UserFeedback());
        txtMessage->SetTextSilently(typed_[model_.type]);
        title->SetText(model_.title);
        Say(model_.subtitle, "soft");
        reasonList->SetActive(model_.type == "UserFeedback");
        AwaitSubmit();
    }
    void OnKeyBack() override { OnCloseButtonClicked(); }
    void OnSubmitButtonClicked() {
        if (std::exchange(isSending_, true)) return;
        const std::string text = FeedbackText();
        LogV2::Log("OnSubmitButtonClicked");
        AnalyticsHelper::LogNormal("feedback_sent");
        const engine::Task<bool> upload = Upload(text);
        Track({{"action", "submit"}, {"submit_score", "dislike"}, {"type", "feedback"}, {"feedback", text}});
        Start(ThankAndClose(upload));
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
    void Say(const std::string& text, const char* color) const {
        subFeedBack->SetText(text);
        subFeedBack->color = engine::TheStyle().GetColor(color);
    }
    void AwaitSubmit() {
        isSending_ = false;
        txtMessage->SetInteractable(true);
        lbSubmitButton->SetText(model_.buttonLabel);
    }
    engine::Routine ThankAndClose(engine::Task<bool> upload) {
        txtMessage->SetInteractable(false);  // the text is on its way: what is typed now would be lost
        Say(model_.subtitle, "soft");
        lbSubmitButton->SetText(Get("148"));
        co_await engine::Seconds(waitBeforeDone);
        if (!co_await upload) {
            Say(Get("feedback.failed"), "hell");
            co_return AwaitSubmit();
        }
        lbSubmitButton->SetText(Get("149"));
        co_await engine::Seconds(waitBeforeClose);
        ResetForm();
        OnClose();
    }

    FeedbackDataModel model_;
    std::map<std::string, std::string> typed_;  // what was written, by the type of the form
    bool isSending_ = false;
};

}  // namespace game
