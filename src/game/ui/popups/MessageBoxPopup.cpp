#include "game/ui/popups/MessageBoxPopup.h"

#include "engine/ui/Label.h"
#include "engine/ui/widgets/Button.h"

namespace game {

static void SetText(const engine::Ref<engine::Label>& label, const std::string& text, engine::Entity& shown) {
    if (label) label->text = text;
    shown.SetActive(!text.empty());
}

void MessageBoxPopup::OnSet(const engine::Any& data) {
    model_ = data.Or<MessageBoxDataModel>({});
    whenGone_ = {};
    if (title) SetText(title, model_.title, title->Owner());
    if (message) SetText(message, model_.message, message->Owner());
    if (btnYes) SetText(yes, model_.messageYes, btnYes->Owner());
    if (btnNo) SetText(no, model_.messageNo, btnNo->Owner());
}
void MessageBoxPopup::OnKeyBack() {
    if (model_.keyBack) model_.keyBack();
    else OnClose();
}

void MessageBoxPopup::Answer(Action now, Action later) {
    if (isClosing) return;
    whenGone_ = std::move(later);
    if (now) now();
    OnClose();
}
void MessageBoxPopup::OnAfterShow() {
    SVView::OnAfterShow();
    if (model_.timeAutoClose > 0) Start(CloseLater(model_.timeAutoClose));
}
engine::Routine MessageBoxPopup::CloseLater(float seconds) {
    co_await engine::Seconds(seconds);
    OnClose();
}
void MessageBoxPopup::OnAfterHide() {
    const Action closed = std::exchange(model_.OnClosed, {});
    if (const Action told = std::exchange(whenGone_, {})) told();
    if (closed) closed();
}

}  // namespace game
