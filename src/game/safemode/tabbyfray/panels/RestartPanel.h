#pragma once
#include "game/safemode/tabbyfray/ui/BasePanel.h"

namespace game::tabbyfray {

// Begins the practice yard anew.
class RestartPanel final : public BasePanel {
public:
    void ShowMe() override { Owner().SetActive(true); }
    void HideMe() override { Owner().SetActive(false); }
    void ClickBtn(std::string btnName) override;
    DESCRIBED(RestartPanel)
};

}  // namespace game::tabbyfray
