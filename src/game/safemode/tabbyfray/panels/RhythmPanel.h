#pragma once
#include "engine/motion/Tween.h"
#include "game/safemode/tabbyfray/panels/Hearts.h"
#include "game/safemode/tabbyfray/ui/BasePanel.h"

namespace game::tabbyfray {

// The face of the command loop: a fish that swims past four bowls, the kittens behind them, the hero's hearts, what he
// has learned to do, and the three drums.
class RhythmPanel final : public BasePanel {
public:
    void StartMove();
    void ShowOrHideNote(bool show) { ShowControl("RhythmNote", show); }
    void PlayMemePop();   // the kitten calls four beats
    void PlayMemeZoom();  // marks a beat that the player has to answer
    void PlayMeme(int index);
    void PlayMemeSpecialEffect(int index);
    void HideMeme(int num);
    void PlayMemeNod(int index);
    void HideMemeNod(int index);
    void LogoTypeText(const std::string& text);
    void HideLogoText() { ShowControl("logoType", false); }
    void UpdateTipsText(const std::string& text, bool isForceUpdate, float showTime);
    void HideTipsText();
    void UpdateComboText(int combo);
    void InitPrompt();

    void ShowMe() override;
    void HideMe() override;
    void ClickBtn(std::string btnName) override;
    void UpdatePanelText() override;
    void OnHpChange(HpInfo hpInfo) { hearts_.Show(hpInfo.current); }
    DESCRIBED(RhythmPanel, _showTime)

private:
    void OnCreated() override;
    void OnFrame() override;
    void Attach(const std::string& name);
    engine::Routine CallFourBeats();

    float _showTime = 2, _timeCounter = 0;  // seconds that a tip is shown, and that are left of it
    bool _isShow = false;
    Hearts hearts_;
    EventListeners listeners_;
    engine::Tween scaleTweener, note_;
};

}  // namespace game::tabbyfray
