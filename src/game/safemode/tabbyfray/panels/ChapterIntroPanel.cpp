#include "game/safemode/tabbyfray/panels/ChapterIntroPanel.h"

#include "engine/ui/Image.h"
#include "engine/ui/UiTweens.h"
#include "game/safemode/tabbyfray/story/IllustrationSequenceMgr.h"

namespace game::tabbyfray {

static constexpr double kFade = 2;

void ChapterIntroPanel::OnCreated() {
    BasePanel::OnCreated();
    _check1 = Owner().Find("1");
    _check4 = Owner().Find("4");
}
void ChapterIntroPanel::ClickBtn(std::string btnName) {
    if (btnName == "BtnEnd") return IllustrationSequenceMgr::Instance().End();
    if (btnName != "BtnNext") return;
    if (_colorTweenCore.Playing()) _colorTweenCore.Complete();
    else IllustrationSequenceMgr::Instance().ShowCurrentStep();
}

void ChapterIntroPanel::ShowKind(bool one, bool strip, bool text) {
    if (_check1) _check1->SetActive(one);
    if (_check4) _check4->SetActive(strip);
    ShowControl("TxtIntro", text);
    SetText("TxtNext", 10513);
}
void ChapterIntroPanel::UpdateCheck(bool is4, int num, const engine::Ref<engine::Sprite>& sprite) {
    const auto name = [](int i) { return "Img4_" + std::to_string(i); };
    if (is4 && num == 1) {
        for (int i = 1; i <= 4; ++i) ShowControl(name(i), false);
    }
    ShowKind(!is4, is4, false);
    const std::string shown = is4 ? name(num) : "Img1";
    auto* image = GetControl<engine::Image>(shown);
    if (!image) return;
    image->sprite = sprite;
    ShowControl(shown, true);
    image->color = {1, 1, 1, 0};
    _colorTweenCore = engine::FadeTo(*image, 1, kFade).SetEase(engine::Ease::InOutQuad);
}
void ChapterIntroPanel::UpdateTextIntro(int id) {
    ShowKind(false, false, true);
    SetText("TxtIntro", id);
    if (auto* text = GetControl<engine::Label>("TxtIntro")) {
        engine::TheTweens().Kill(*text);
        text->color.a = 0;
        engine::FadeTo(*text, 1, kFade).SetEase(engine::Ease::InOutQuad);
    }
}

}  // namespace game::tabbyfray
