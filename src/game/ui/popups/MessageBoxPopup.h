#pragma once
#include "game/ui/views/MessageBoxDataModel.h"
#include "game/ui/views/SVView.h"

namespace engine {
class Label;
}

namespace game {

// Asks the player something: see MessageBoxDataModel.
class MessageBoxPopup : public SVView {
public:
    engine::Ref<engine::Label> title, message, yes, no;
    engine::Ref<engine::Button> btnYes, btnNo;
    void OnYesClick() { Answer(model_.OnYesButtonClicked, model_.OnYesButtonComplete); }
    void OnNoClick() { Answer(model_.OnNoButtonClicked, model_.OnNoButtonComplete); }
    void OnSet(const engine::Any& data) override;
    void OnKeyBack() override;
    void OnAfterShow() override;
    void OnAfterHide() override;
    DESCRIBED(MessageBoxPopup, title, message, yes, no, btnYes, btnNo, OnYesClick, OnNoClick)

private:
    using Action = MessageBoxDataModel::Action;
    void Answer(Action now, Action later);
    engine::Routine CloseLater(float seconds);
    MessageBoxDataModel model_;
    Action whenGone_;
};

}  // namespace game
