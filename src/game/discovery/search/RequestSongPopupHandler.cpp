#include "game/discovery/search/RequestSongPopupHandler.h"

#include "engine/base/text/Text.h"
#include "engine/ui/Label.h"
#include "engine/ui/Style.h"
#include "engine/ui/widgets/TextField.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/logging/LogV2.h"
#include "game/ui/LocalizationData.h"

namespace game {

using namespace engine;

void RequestSongPopupHandler::OnSet(const Any&) {
    _requestSongNameField->SetTextSilently("");
    _subSongNameLbl->text.clear();
    AnalyticsHelper::LogSongRequestPopupImpression();
}

bool RequestSongPopupHandler::ValidateRequest() const { return !Trim(_requestSongNameField->Text()).empty(); }

void RequestSongPopupHandler::OnRequestBtnClicked() {
    const bool isValid = ValidateRequest();
    _subSongNameLbl->text = LocalizationData::Get(isValid ? "request.sent" : "request.empty");
    _subSongNameLbl->color = TheStyle().GetColor(isValid ? "text" : "hell");
    if (!isValid) return;
    LogV2::Log("Request song: " + _requestSongNameField->Text());
    AnalyticsHelper::LogSongRequest(_requestSongNameField->Text());
    MessageBus::Announce({MessageBusType::DoneShowRequestSongPopup, {}});
    CloseAfter(0.5);
}

// As a routine it ends with this opening, and so never closes a later one.
void RequestSongPopupHandler::CloseAfter(double seconds) {
    Start([this, seconds]() -> Routine {
        co_await Seconds(seconds);
        OnClose();
    });
}

}  // namespace game
