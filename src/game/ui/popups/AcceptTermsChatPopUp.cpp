#include "engine/motion/TweenValue.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Label.h"
#include "engine/ui/widgets/Toggle.h"
#include "game/config/app/GameInfo.h"
#include "game/kit/Singleton.h"
#include "game/kit/logging/LogV2.h"
#include "game/ui/popups/ChatPopups.h"
#include "game/ui/popups/Dialog.h"
#include "platform/browser/Browser.h"

namespace game {

// Asks the player to accept the terms of the chat.
class AcceptTermsChatPopUp : public Dialog {
public:
    engine::Ref<engine::Label> title, content;
    engine::Ref<engine::Entity> closeBtn;
    engine::Ref<engine::Toggle> toggle;
    engine::Ref<engine::CanvasGroup> btnAccept;

    void OnSet(const engine::Any& given) override {
        if (!given.Is<AcceptTermsChatPopupData>()) LogV2::LogWarning("Data is null!");
        terms_ = given.Or(AcceptTermsChatPopupData());
        title->SetText(terms_.title);
        content->SetText(terms_.content);
        closeBtn->SetActive(terms_.showClose);
        toggle->SetSilently(false);
        CheckButtonConfirmStatus();
    }
    void CheckButtonConfirmStatus() const { btnAccept->alpha = toggle->IsOn() ? 1 : 0.4f; }
    void OnConfirmClicked() {
        if (toggle->IsOn()) {
            if (const auto confirm = std::exchange(terms_.OnConfirm, nullptr)) confirm();
            OnClose();
        } else if (!attention_.Active()) {
            attention_ = engine::PunchScale(toggle->Owner(), engine::Vec3(0.3f), 0.5);
        }
    }
    void TermsAndConditions() const { platform::OpenUrl(Singleton::GameInfo().TermOfServiceUrl); }
    DESCRIBED(AcceptTermsChatPopUp, title, content, closeBtn, toggle, btnAccept, CheckButtonConfirmStatus,
              OnConfirmClicked, TermsAndConditions)

private:
    AcceptTermsChatPopupData terms_;
    engine::Tween attention_;
};

}  // namespace game
