#pragma once
#include "game/safemode/tabbyfray/ui/TextPanel.h"

namespace game::tabbyfray {

// Music, sounds and the language, until the game ends.
class SettingPanel final : public TextPanel {
public:
    void ShowMe() override;
    void ClickBtn(std::string btnName) override;
    void SliderValueChange(const std::string& sliderName, float value) override;
    void UpdatePanelText() override;
    void UpdateBtnLan();
    DESCRIBED(SettingPanel)

private:
    void OnCreated() override;
};

}  // namespace game::tabbyfray
