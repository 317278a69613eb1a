#pragma once
#include "engine/ui/Label.h"
#include "game/safemode/vellotap/popups/PopupUI.h"

namespace game::vellotap {

// A message with one button. One about a lost connection leads back to the first scene.
class NoticePopup final : public PopupUI<NoticePopup> {
public:
    engine::Ref<engine::Label> lbMessage;
    engine::Ref<engine::Button> btnCloseSub;
    void ShowMessage(std::string message) { lbMessage->SetText(std::move(message)); }
    DESCRIBED(NoticePopup, lbMessage, btnCloseSub)

private:
    void OnFirstFrame() override { btnCloseSub->clicked += {this, &NoticePopup::OnCloseSub}; }
    void OnCloseSub();
};

}  // namespace game::vellotap
