#pragma once
#include "game/safemode/tabbyfray/ui/TextPanel.h"

namespace game::tabbyfray {

// Halts a level while it is shown.
class PausePanel final : public TextPanel {
public:
    void ShowMe() override;
    void HideMe() override;
    void ClickBtn(std::string btnName) override;
    void ToggleValueChange(const std::string& toggleName, bool value) override;
    void UpdatePanelText() override;
    void HideToggle();  // a new level begins with a hero who can be hurt
    DESCRIBED(PausePanel)
};

}  // namespace game::tabbyfray
