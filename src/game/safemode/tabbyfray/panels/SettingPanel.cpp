#include "game/safemode/tabbyfray/panels/SettingPanel.h"

#include "engine/scene/Assets.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Style.h"
#include "engine/ui/widgets/Button.h"
#include "engine/ui/widgets/Slider.h"
#include "game/safemode/tabbyfray/core/GameConstHelper.h"
#include "game/safemode/tabbyfray/sound/MusicMgr.h"
#include "game/safemode/tabbyfray/tables/TextMgr.h"

namespace game::tabbyfray {

void SettingPanel::OnCreated() {
    BasePanel::OnCreated();
    if (auto* music = GetControl<engine::Slider>("sliderMusic")) music->Set(MusicMgr::Instance().BkMusicValue());
    if (auto* sound = GetControl<engine::Slider>("sliderSound")) sound->Set(MusicMgr::Instance().SoundValue());
}
void SettingPanel::ShowMe() {
    TextPanel::ShowMe();
    UpdateBtnLan();
}
void SettingPanel::UpdatePanelText() {
    SetText("TxtMusic", 10300);
    SetText("TxtSound", 10301);
    SetText("TxtLanguage", 10302);
    SetText("TxtClose", 10303);
}

void SettingPanel::SliderValueChange(const std::string& sliderName, float value) {
    if (sliderName == "sliderMusic") MusicMgr::Instance().ChangeBKMusicValue(value);
    else if (sliderName == "sliderSound") MusicMgr::Instance().ChangeSoundValue(value);
}
void SettingPanel::ClickBtn(std::string btnName) {
    if (btnName == "btnClose") return HideMe();
    if (btnName == "BtnChinese") TextMgr::Instance().SetCurLan(E_GameLanguage::Chinese);
    else if (btnName == "BtnEnglish") TextMgr::Instance().SetCurLan(E_GameLanguage::English);
    UpdateBtnLan();
}

void SettingPanel::UpdateBtnLan() {
    const auto show = [this](const char* name, bool isChosen) {
        auto* button = GetControl<engine::Button>(name);
        auto* face = button ? button->Owner().Get<engine::Image>() : nullptr;
        if (!face) return;
        face->sprite = engine::TheAssets().Load<engine::Sprite>(isChosen ? GameConstHelper::BtnLanguageImgSelect
                                                                         : GameConstHelper::BtnLanguageImg);
        if (engine::Entity* text = button->Owner().Find("Text")) {
            text->Get<engine::Label>()->color = engine::TheStyle().GetColor(isChosen ? "onLight" : "text");
        }
    };
    show("BtnChinese", TextMgr::Instance().IsChinese());
    show("BtnEnglish", !TextMgr::Instance().IsChinese());
}

}  // namespace game::tabbyfray
