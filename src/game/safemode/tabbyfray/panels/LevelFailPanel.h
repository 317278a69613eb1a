#pragma once
#include "game/safemode/tabbyfray/ui/BasePanel.h"

namespace game::tabbyfray {

// A level was lost.
class LevelFailPanel final : public BasePanel {
public:
    void ShowMe() override;
    void HideMe() override;
    void ClickBtn(std::string btnName) override;
    DESCRIBED(LevelFailPanel)
};

}  // namespace game::tabbyfray
