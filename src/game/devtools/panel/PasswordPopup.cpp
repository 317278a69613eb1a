#include "game/devtools/panel/PasswordPopup.h"

#include "engine/ui/Label.h"
#include "engine/ui/widgets/TextField.h"
#include "game/ui/views/SV_Root.h"

namespace game {

void PasswordPopup::OnSet(const engine::Any& data) {
    if (const auto* given = data.Find<PasswordPopupData>()) messageData = *given;
    if (messageData) title->text = messageData->title;
    input->SetTextSilently("");
}
void PasswordPopup::OnYesBtnClicked() {
    if (messageData && messageData->OnSubmit) messageData->OnSubmit(std::string(input->Text()));
}
void PasswordPopup::OnNoBtnClicked() {
    if (!messageData) return;
    if (messageData->OnCancel) messageData->OnCancel();
    SV_Root::Instance().Close();
}

}  // namespace game
