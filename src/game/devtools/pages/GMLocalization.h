#pragma once
#include "engine/scene/Component.h"
#include "engine/scene/Entity.h"

namespace engine {
class Dropdown;
class Label;
class TextField;
class Toggle;
}  // namespace engine

namespace game {

// The page that turns the game to another language, and keeps the address of a test file of texts.
class GMLocalization : public engine::Component {
public:
    engine::Ref<engine::Dropdown> languages;
    engine::Ref<engine::TextField> link;
    engine::Ref<engine::Toggle> isTest;
    engine::Ref<engine::Entity> body, reset, cancel;
    engine::Ref<engine::Label> hideText, updateText;

    void OnToggle(bool isOn) const;
    void OnSelectLanguage(int index) const;
    void OnUpdateLinkClick();  // begins to edit the address, then keeps it
    void OnResetLinkClick();
    void OnCancelClick();
    void OnHideButtonClick() const;

    DESCRIBED(GMLocalization, languages, link, isTest, body, reset, cancel, hideText, updateText, OnToggle,
              OnSelectLanguage, OnUpdateLinkClick, OnResetLinkClick, OnCancelClick, OnHideButtonClick)

private:
    void OnEnabled() override;
    void ChangeUpdateState(bool isUpdate);
    bool isUpdateMode = false;
};

}  // namespace game
