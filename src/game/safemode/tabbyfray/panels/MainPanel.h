#pragma once
#include "game/safemode/tabbyfray/ui/TextPanel.h"

namespace game::tabbyfray {

// The first screen of the cat game.
class MainPanel final : public TextPanel {
public:
    void ShowMe() override;
    void HideMe() override;
    void ClickBtn(std::string btnName) override;
    void UpdatePanelText() override;
    void ClickStart();  // tells the story first, once a run
    DESCRIBED(MainPanel)

private:
    void ShowMap();
    bool isMapComing_ = false;
};

}  // namespace game::tabbyfray
