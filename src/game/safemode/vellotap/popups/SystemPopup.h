/*
 * Declares a message popup whose one button closes it. Show with a string only sets the label,
 * while Show without arguments is the inherited one that brings the window in.
 */
#pragma once
#include "engine/ui/Label.h"
#include "game/safemode/vellotap/popups/PopupUI.h"

namespace game::vellotap {

// A message of the system, with one button.
class SystemPopup final : public PopupUI<SystemPopup> {
public:
    engine::Ref<engine::Label> lbMessage;
    engine::Ref<engine::Button> btnCloseSub;
    using PopupUI::Show;
    void Show(std::string message) { lbMessage->SetText(std::move(message)); }
    DESCRIBED(SystemPopup, lbMessage, btnCloseSub)

private:
    void OnFirstFrame() override { btnCloseSub->clicked += {this, &SystemPopup::ClosePopup}; }
};

}  // namespace game::vellotap
