#pragma once
#include "game/ui/views/SVView.h"

namespace engine {
class Label;
}

namespace game {

class VisualState;

// A notice or a question of one of five kinds.
//
//     MessagePopup::MessagePopupData question;
//     question.title = "Leave the song?";
//     question.OnYes = {this, &PlayScreen::Leave};
//     SV_Root::Instance().LoadPopup(PopupID::MessagePopup, question);
class MessagePopup : public SVView {
public:
    enum class MessagePopupType : int { YesNo = 0, Confirm = 1, Ok = 2, Import = 3, Later = 4 };
    struct MessagePopupData {
        using Action = engine::Delegate<void()>;
        MessagePopupType type = MessagePopupType::YesNo;
        std::string title, content;
        Action OnYes, OnNo, OnConfirm, OnOK;  // before it closes
        Action OnClose;                       // however it closes
        bool clearCloseCallback = false;      // OnClose is not called after OnConfirm
        bool showClose = true;                // a button that only closes it
        Action OnShowComplete, OnHideComplete;
    };

    engine::Ref<engine::Label> title, content;
    engine::Ref<VisualState> vs;  // its states are the kinds
    engine::Ref<engine::Entity> closeBtn;

    void OnYesBtnClicked() { Answer(&MessagePopupData::OnYes); }
    void OnNoBtnClicked() { Answer(&MessagePopupData::OnNo); }
    void OnConfirmClicked();
    void OnOkClicked();

    void OnSet(const engine::Any& data) override;
    void OnClose() override;
    void OnKeyBack() override;
    void OnAfterShow() override;
    void OnAfterHide() override;
    DESCRIBED(MessagePopup, title, content, vs, closeBtn, OnYesBtnClicked, OnNoBtnClicked, OnConfirmClicked,
              OnOkClicked)

private:
    using Action = MessagePopupData::Action;
    void Answer(Action MessagePopupData::* answer);
    std::optional<MessagePopupData> messageData;  // while it is open
    Action whenGone_;
};

}  // namespace game
