#include "game/safemode/tabbyfray/panels/HUDPanel.h"

#include "engine/base/text/Format.h"
#include "engine/ui/widgets/Slider.h"
#include "game/safemode/tabbyfray/beat/FeverMgr.h"
#include "game/safemode/tabbyfray/panels/PausePanel.h"
#include "game/safemode/tabbyfray/ui/UIMgr.h"

namespace game::tabbyfray {

using enum E_EventType;

void HUDPanel::OnCreated() {
    BasePanel::OnCreated();
    SetSlider("sliderHp", 1);
}
void HUDPanel::ShowMe() {
    listeners_.Clear();
    listeners_.Add<HpInfo>(E_Player_Hp_Change, {this, &HUDPanel::UpdateHp});
    listeners_.Add<int>(E_Fever_Change, {this, &HUDPanel::UpdateFever});
    listeners_.Add<E_PlayerState>(E_Player_StateChange, {this, &HUDPanel::UpdateState});
}
void HUDPanel::HideMe() { listeners_.Clear(); }
void HUDPanel::ClickBtn(std::string btnName) {
    if (btnName == "btnSetting") UIMgr::Instance().ShowPanel<PausePanel>(E_UILayer::Top);
}

void HUDPanel::SetSlider(const char* name, float value) const {
    if (auto* slider = GetControl<engine::Slider>(name)) slider->SetSilently(value);
}
void HUDPanel::UpdateHp(HpInfo hp) {
    SetSlider("sliderHp", static_cast<float>(hp.current) / static_cast<float>(std::max(1, hp.max)));
    SetText("txtHp", engine::Format("{0} / {1}", hp.current, hp.max));
}
void HUDPanel::UpdateFever(int num) {
    SetSlider("sliderFever", static_cast<float>(num) / static_cast<float>(FeverMgr::MaxFever));
}
void HUDPanel::UpdateState(E_PlayerState state) {
    ShowControl("imgNormal", state == E_PlayerState::Normal);
    ShowControl("imgHeavy", state == E_PlayerState::Heavy);
}

}  // namespace game::tabbyfray
