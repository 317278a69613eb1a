#include "game/ui/popups/MessagePopup.h"

#include "engine/ui/Label.h"
#include "game/kit/logging/LogV2.h"
#include "game/ui/states/VisualState.h"

namespace game {

static void Tell(const engine::Delegate<void()>& action) {
    if (action) action();
}

void MessagePopup::OnSet(const engine::Any& data) {
    if (const auto* given = data.Find<MessagePopupData>()) messageData = *given;
    if (!messageData) {
        LogV2::LogWarning("Data is null!");
        messageData = MessagePopupData();
    }
    whenGone_ = {};
    if (title) title->text = messageData->title;
    if (content) content->text = messageData->content;
    if (vs) vs->SetState(static_cast<int>(messageData->type));
    if (closeBtn) closeBtn->SetActive(messageData->showClose);
}

void MessagePopup::Answer(Action MessagePopupData::* answer) {
    if (!messageData) return;
    Tell((*messageData).*answer);
    OnClose();
}
void MessagePopup::OnConfirmClicked() {
    if (!messageData) return;
    Tell(messageData->OnConfirm);
    if (messageData && messageData->clearCloseCallback) messageData->OnClose = {};
    OnClose();
}
void MessagePopup::OnOkClicked() {
    if (messageData) Tell(messageData->OnOK);
    OnClose();
}

void MessagePopup::OnClose() {
    const auto closed = std::exchange(messageData, {});
    SVView::OnClose();
    if (!closed) return;
    whenGone_ = closed->OnHideComplete;
    Tell(closed->OnClose);
}
// The key does what the button does that closes the message. One that offers only its action stays open.
void MessagePopup::OnKeyBack() {
    if (!messageData) return;
    if (messageData->type == MessagePopupType::Ok) OnOkClicked();
    else if (closeBtn && closeBtn->OwnActive()) OnClose();
    else if (messageData->type == MessagePopupType::YesNo) OnNoBtnClicked();
}
void MessagePopup::OnAfterShow() {
    SVView::OnAfterShow();
    if (messageData) Tell(messageData->OnShowComplete);
}
void MessagePopup::OnAfterHide() {
    SVView::OnAfterHide();
    Tell(std::exchange(whenGone_, {}));
}

}  // namespace game
