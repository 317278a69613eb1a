#include "game/safemode/tabbyfray/panels/Level2HUDPanel.h"

#include <cmath>

#include "engine/base/text/Text.h"
#include "engine/motion/TweenValue.h"
#include "engine/ui/Image.h"
#include "engine/ui/widgets/Slider.h"
#include "game/safemode/tabbyfray/panels/PausePanel.h"
#include "game/safemode/tabbyfray/ui/UIMgr.h"
#include "game/ui/LocalizationData.h"

namespace game::tabbyfray {

void Level2HUDPanel::ShowMe() {
    UpdateCombo(0);
    InitHp();
    UpdateSlider(0);
    ShowControl("TxtReady", false);
    listeners_.Clear();
    listeners_.Add<HpInfo>(E_EventType::E_Player_Hp_Change, {this, &Level2HUDPanel::OnPlayerHpChange});
    Owner().SetActive(true);
}
void Level2HUDPanel::HideMe() {
    listeners_.Clear();
    ready_.Kill();
    Owner().SetActive(false);
}
void Level2HUDPanel::ClickBtn(std::string btnName) {
    if (btnName == "BtnExit") UIMgr::Instance().ShowPanel<PausePanel>(E_UILayer::Top);
}

void Level2HUDPanel::InitHp() {
    if (auto* heart = GetControl<engine::Image>("ImgHp")) hearts_.Build(heart->Owner());
}
void Level2HUDPanel::UpdateCombo(int combo) {
    scaleTweener.Kill();
    ShowControl("comboBg", combo > 0);
    ShowControl("txtCombo", combo > 0);
    if (combo <= 0) return;
    SetText("txtCombo", std::to_string(combo));
    const auto* badge = GetControl<engine::Image>("comboBg");
    if (!badge) return;
    badge->Owner().SetLocalScale({1, 1, 1});
    scaleTweener = engine::PunchScale(badge->Owner(), {0, 0.5f, 0}, 0.2, 1, 1).SetEase(engine::Ease::OutQuad);
}
void Level2HUDPanel::UpdateSlider(float sliderValue) {
    if (auto* slider = GetControl<engine::Slider>("SliderMove")) slider->SetSilently(sliderValue);
}
void Level2HUDPanel::GameStart(float time) {
    const std::u16string text = engine::ToUtf16(LocalizationData::Get("tabbyfray.Ready Go!", "Ready Go!"));
    ready_.Kill();
    SetText("TxtReady", "");
    ShowControl("TxtReady", true);
    const auto type = [this, text](const float& part) {
        const auto letters = static_cast<std::size_t>(std::lround(part * static_cast<float>(text.size())));
        SetText("TxtReady", engine::FromUtf16(text.substr(0, letters)));
    };
    ready_ = engine::TweenOf<float>(
                 *this, [] { return 0.0f; }, type, 1, time)
                 .SetEase(engine::Ease::Linear)
                 .OnComplete({*this, [this] { ShowControl("TxtReady", false); }});
}

}  // namespace game::tabbyfray
