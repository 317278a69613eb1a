#include "game/safemode/tabbyfray/panels/RhythmPanel.h"

#include "engine/motion/TweenValue.h"
#include "engine/motion/animators/Animator.h"
#include "engine/ui/Image.h"
#include "engine/ui/UiTweens.h"
#include "game/safemode/tabbyfray/beat/RhythmMgr.h"
#include "game/safemode/tabbyfray/core/GameConstHelper.h"
#include "game/safemode/tabbyfray/hero/PlayerMgr.h"
#include "game/safemode/tabbyfray/panels/PausePanel.h"
#include "game/safemode/tabbyfray/sound/MusicMgr.h"
#include "game/safemode/tabbyfray/ui/UIMgr.h"
#include "game/ui/LocalizationData.h"

namespace game::tabbyfray {
namespace {

constexpr std::array kNods{"memeLeft", "memeRight", "memeTop"};
constexpr engine::Vec2 startPos{-325, 0}, endPos{325, 0};  // the fish passes a bowl every half second
constexpr float kBetweenBowls = 130;

std::string Numbered(const char* name, int number) { return name + std::to_string(number); }

}  // namespace

void RhythmPanel::OnCreated() {
    BasePanel::OnCreated();
    for (int i = 0; i < RhythmMgr::TAP_NUMS; ++i) {
        const float x = (static_cast<float>(i) - 1.5f) * kBetweenBowls;
        if (auto* bowl = GetControl<engine::Image>(Numbered("target", i + 1))) bowl->Box().SetAnchoredPosition({x, 0});
    }
}

// ---------------------------------------------------------------- the beat
void RhythmPanel::StartMove() {
    auto* fish = GetControl<engine::Image>("RhythmNote");
    if (!fish) return;
    note_.Kill();
    ShowOrHideNote(true);
    fish->Box().SetAnchoredPosition(startPos);
    note_ = engine::SlideTo(fish->Box(), endPos, RhythmMgr::TotalMoveTime)
                .SetEase(engine::Ease::Linear)
                .OnComplete({*this, [this] { ShowOrHideNote(false); }});
}

void RhythmPanel::Attach(const std::string& name) {
    ShowControl(name, true);
    const auto* image = GetControl<engine::Image>(name);
    if (auto* animator = image ? image->Owner().Get<engine::Animator>() : nullptr) animator->SetTrigger("Attach");
}
void RhythmPanel::PlayMemePop() {
    if (Active()) Start(CallFourBeats());
}
engine::Routine RhythmPanel::CallFourBeats() {
    const double start = engine::TheClock().time;
    for (int i = 1; i <= RhythmMgr::TAP_NUMS; ++i) {
        Attach("memePop");
        MusicMgr::Instance().PlaySound("popo");
        // From the first call on, so that a late frame delays one call and not all after it.
        co_await engine::Seconds(start + i * RhythmMgr::inTapInterval - engine::TheClock().time);
    }
}
void RhythmPanel::PlayMemeZoom() {
    const auto* caller = GetControl<engine::Image>("memePop");
    if (auto* animator = caller ? caller->Owner().Get<engine::Animator>() : nullptr) animator->SetTrigger("Zoom");
}
void RhythmPanel::PlayMeme(int index) { Attach(Numbered("imgMeme", index + 1)); }
void RhythmPanel::PlayMemeSpecialEffect(int index) { Attach(Numbered("SpecialEffect", index + 1)); }
void RhythmPanel::HideMeme(int num) {
    for (int i = 1; i <= num; ++i) ShowControl(Numbered("imgMeme", i), false);
}
void RhythmPanel::PlayMemeNod(int index) {
    if (index >= 1 && index <= 3) Attach(kNods[static_cast<std::size_t>(index - 1)]);
}
void RhythmPanel::HideMemeNod(int index) {
    if (index >= 1 && index <= 3) ShowControl(kNods[static_cast<std::size_t>(index - 1)], false);
}

// ---------------------------------------------------------------- texts
void RhythmPanel::LogoTypeText(const std::string& text) {
    SetText("logoType", text.empty() ? text : LocalizationData::Get("tabbyfray." + text, text));
    ShowControl("logoType", true);
}
void RhythmPanel::UpdateTipsText(const std::string& text, bool isForceUpdate, float showTime) {
    if (_isShow && !isForceUpdate) return;
    SetText("txtTips", text);
    ShowControl("txtImage", true);
    _isShow = true;
    _timeCounter = showTime < 0 ? _showTime : showTime;
}
void RhythmPanel::HideTipsText() {
    ShowControl("txtImage", false);
    _isShow = false;
    _timeCounter = _showTime;
}
void RhythmPanel::OnFrame() {
    if (_isShow && (_timeCounter -= engine::TheClock().delta) <= 0) HideTipsText();
}

void RhythmPanel::UpdateComboText(int combo) {
    scaleTweener.Kill();
    ShowControl("imgCombo", combo >= 2);
    ShowControl("txtCombo", combo >= 2);
    if (combo < 2) return;
    SetText("txtCombo", std::to_string(combo));
    auto* badge = GetControl<engine::Image>("imgCombo");
    if (!badge) return;
    badge->Owner().SetLocalScale({1, 1, 1});
    const float height = std::min(1.8f, static_cast<float>(combo) / 25 + 1);
    scaleTweener = engine::ScaleTo(badge->Owner(), {1, height, 1}, 0.5).SetEase(engine::Ease::Flash, 2).SetLoops(-1);
}

void RhythmPanel::InitPrompt() {
    const auto [chapter, level] = GameConstHelper::GetCurScene();
    if (chapter != 1) return;
    const bool knowsAll = level >= 4;
    ShowControl("UIBack", level < 5);
    ShowControl("advance", true);
    ShowControl("attack", true);
    ShowControl("shield", knowsAll);
    ShowControl("rain", knowsAll);
    constexpr float kLine = 66, kMargin = 24;
    if (auto* back = GetControl<engine::Image>("UIBack")) back->Box().SetHeight((knowsAll ? 4 : 2) * kLine + kMargin);
}
void RhythmPanel::UpdatePanelText() {
    SetText("advance", 10400);
    SetText("attack", 10401);
    SetText("shield", 10402);
    SetText("rain", 10403);
}

// ---------------------------------------------------------------- as a panel
void RhythmPanel::ShowMe() {
    for (const char* nod : kNods) ShowControl(nod, false);
    ShowOrHideNote(false);
    InitPrompt();
    if (auto* heart = GetControl<engine::Image>("ImgHp")) hearts_.Build(heart->Owner());
    hearts_.Show(PlayerMgr::Instance().PlayerHp());
    UpdatePanelText();
    FollowLanguage(true);
    Owner().SetActive(true);
    listeners_.Clear();
    listeners_.Add<HpInfo>(E_EventType::E_Player_Hp_Change, {this, &RhythmPanel::OnHpChange});
}
void RhythmPanel::HideMe() {
    EndRoutines();
    note_.Kill();
    HideMeme(RhythmMgr::TAP_NUMS);
    FollowLanguage(false);
    listeners_.Clear();
    HideLogoText();
    HideTipsText();
    Owner().SetActive(false);
}

void RhythmPanel::ClickBtn(std::string btnName) {
    if (btnName == "btnSetting") UIMgr::Instance().ShowPanel<PausePanel>(E_UILayer::Top);
    else if (btnName == "LeftButton") RhythmMgr::Instance().CheckPlayerInput(1);
    else if (btnName == "RightButton") RhythmMgr::Instance().CheckPlayerInput(2);
    else if (btnName == "UpButton") RhythmMgr::Instance().CheckPlayerInput(3);
}

}  // namespace game::tabbyfray
