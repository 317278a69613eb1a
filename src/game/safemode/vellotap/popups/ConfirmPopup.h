#pragma once
#include "engine/ui/Label.h"
#include "game/safemode/vellotap/popups/PopupUI.h"

namespace game::vellotap {

// A message with two buttons, both of which close it.
class ConfirmPopup final : public PopupUI<ConfirmPopup> {
public:
    engine::Ref<engine::Label> lbMessage;
    engine::Ref<engine::Button> btnConfirm, btnCancel;
    void ShowMessage(std::string message) { lbMessage->SetText(std::move(message)); }
    DESCRIBED(ConfirmPopup, lbMessage, btnConfirm, btnCancel)

private:
    void OnFirstFrame() override;
};

}  // namespace game::vellotap
