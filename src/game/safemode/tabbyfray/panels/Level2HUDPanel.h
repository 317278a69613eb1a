#pragma once
#include "engine/motion/Tween.h"
#include "game/safemode/tabbyfray/core/EventCenter.h"
#include "game/safemode/tabbyfray/panels/Hearts.h"
#include "game/safemode/tabbyfray/ui/BasePanel.h"

namespace game::tabbyfray {

// What is shown over a run of chapter 2: hearts, the combo, and how far the music is.
class Level2HUDPanel final : public BasePanel {
public:
    void ShowMe() override;
    void HideMe() override;
    void ClickBtn(std::string btnName) override;
    void UpdateCombo(int combo);
    void UpdateSlider(float sliderValue);
    void GameStart(float time);  // types "Ready Go!"
    void InitHp();
    void OnPlayerHpChange(HpInfo hpInfo) { hearts_.Show(hpInfo.current); }
    DESCRIBED(Level2HUDPanel)

private:
    Hearts hearts_;
    engine::Tween scaleTweener, ready_;
    EventListeners listeners_;
};

}  // namespace game::tabbyfray
