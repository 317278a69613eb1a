#pragma once
#include "game/safemode/tabbyfray/ui/BasePanel.h"

namespace game::tabbyfray {

// The end of the game, with a way out.
class GameEndPanel final : public BasePanel {
public:
    void ShowMe() override { Owner().SetActive(true); }
    void HideMe() override { Owner().SetActive(false); }
    void ClickBtn(std::string btnName) override;
    DESCRIBED(GameEndPanel)
};

}  // namespace game::tabbyfray
