#pragma once
#include "game/ui/views/SVView.h"

namespace engine {
class Label;
class TextField;
}  // namespace engine

namespace game {

struct PasswordPopupData {
    std::string title;
    engine::Delegate<void(const std::string&)> OnSubmit;  // closes the popup itself
    engine::Delegate<void()> OnCancel;
};

// Asks for a line of text that nobody else is to read.
class PasswordPopup : public SVView {
public:
    engine::Ref<engine::Label> title;
    engine::Ref<engine::TextField> input;
    void OnSet(const engine::Any& data) override;
    void OnKeyBack() override { OnNoBtnClicked(); }
    void OnYesBtnClicked();
    void OnNoBtnClicked();
    DESCRIBED(PasswordPopup, title, input, OnYesBtnClicked, OnNoBtnClicked)

private:
    std::optional<PasswordPopupData> messageData;
};

}  // namespace game
