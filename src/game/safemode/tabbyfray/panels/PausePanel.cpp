#include "game/safemode/tabbyfray/panels/PausePanel.h"

#include "engine/ui/widgets/Toggle.h"
#include "game/safemode/tabbyfray/beat/RhythmMgr.h"
#include "game/safemode/tabbyfray/hero/PlayerMgr.h"
#include "game/safemode/tabbyfray/panels/ChapterIntroPanel.h"
#include "game/safemode/tabbyfray/panels/GoHome.h"
#include "game/safemode/tabbyfray/panels/SettingPanel.h"
#include "game/safemode/tabbyfray/ui/UIMgr.h"

namespace game::tabbyfray {

void PausePanel::ShowMe() {
    RhythmMgr::Instance().GameStartOrPause(false);
    engine::TheClock().scale = 0;
    TextPanel::ShowMe();
    Owner().SetSiblingIndex(Owner().Parent()->ChildCount());  // in front, even of a story panel that loaded later
}
void PausePanel::HideMe() {
    RhythmMgr::Instance().GameStartOrPause(true);
    engine::TheClock().scale = 1;
    TextPanel::HideMe();
}
void PausePanel::UpdatePanelText() {
    SetText("TxtPause", 10200);
    SetText("TxtContinue", 10201);
    SetText("TxtSetting", 10202);
    SetText("TxtBack", 10203);
    SetText("TxtInvincible", 10204);
}

void PausePanel::ClickBtn(std::string btnName) {
    if (btnName == "Continue") HideMe();
    else if (btnName == "Option") UIMgr::Instance().ShowPanel<SettingPanel>(E_UILayer::System);
    else if (btnName == "Back") {
        HideMe();
        UIMgr::Instance().HidePanel<ChapterIntroPanel>();
        BackToMap();
    }
}
void PausePanel::ToggleValueChange(const std::string& toggleName, bool value) {
    if (toggleName == "Invincible") PlayerMgr::Instance().PlayerInvulnerable(value);
}
void PausePanel::HideToggle() {
    if (auto* toggle = GetControl<engine::Toggle>("Invincible")) toggle->Set(false);
}

}  // namespace game::tabbyfray
