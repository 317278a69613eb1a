#include "engine/files/Preferences.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RectBox.h"
#include "engine/ui/widgets/Slider.h"
#include "engine/ui/widgets/Toggle.h"
#include "game/analytics/FeatureTrackers.h"
#include "game/config/abtest/ABTestManager.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/gameplay/judging/ChangeSyncLineBaseOnTouch.h"
#include "game/player/GlobalService.h"
#include "game/session/GamePlaySceneController.h"
#include "game/ui/views/SVView.h"

namespace game {
namespace {

using engine::ThePreferences;

using Tracking = PerfectAreaEventTracking;

constexpr const char *kIsFixed = "PREF_IS_FIXED_PERFECT_LINE", *kPosition = "PREF_PERFECT_LINE_POSITION";

constexpr const char *kSliderValue = "PREF_PERFECT_LINE_SCROLLBAR_VALUE",
                     *kHintShown = "PREF_PERFECT_AREA_SETTING_ONBOARDING_SHOWN";

}  // namespace

// Lets the line adapt to the player, or fixes it at a height that is dragged into place.
class PerfectAreaSettingPopup : public SVView {
public:
    engine::Ref<engine::Toggle> adaptableToggle, fixToggle;  // exactly one is on
    engine::Ref<engine::Entity> setPerfectAreaPositionBtn, perfectAreaArrangerRect;
    engine::Ref<engine::Slider> scrollbar;
    engine::Ref<engine::RectBox> perfectArea;  // the line that the slider moves
    engine::Ref<engine::Entity> onboarding, onboardingTextTop, onboardingTextBottom;

    void OnSet(const engine::Any&) override {
        ShowMode(GlobalService::IsFixedPerfectLine());
        perfectAreaArrangerRect->SetActive(false);
    }
    void OnKeyBack() override { perfectAreaArrangerRect->Active() ? ButtonDone_OnClick() : ButtonClose_OnClick(); }
    void OnAdaptableToggle(bool isOn) const { OnFixedPerfectAreaToggle(!isOn); }
    void OnFixedPerfectAreaToggle(bool isOn) const {
        ShowMode(isOn);
        ThePreferences().SetBool(kIsFixed, isOn);
        Tracking::LogPerfectZoneMode(isOn ? Tracking::Mode::fix : Tracking::Mode::adaptive);
    }
    void ButtonSetPosition_OnClick() const {
        Tracking::LogChangePerfectPosClick();
        ThePreferences().SetBool(kIsFixed, true);
        perfectAreaArrangerRect->SetActive(true);
        scrollbar->SetSilently(ThePreferences().Float(kSliderValue));
        onboardingTextTop->SetActive(scrollbar->Value() <= 0.5f);
        onboardingTextBottom->SetActive(scrollbar->Value() > 0.5f);
        onboarding->SetActive(ABTestManager::abPerfectLineOptimization().alwaysShowOnboardingSetting ||
                              !ThePreferences().Bool(kHintShown));
        ThePreferences().SetBool(kHintShown, true);
        ThePreferences().Save();
    }
    void OnScrollbarValueChanged() const {
        const engine::Rect screen = engine::RectBox::Need(engine::Canvas::Of(Owner())->Owner()).WorldArea();
        onboarding->SetActive(false);
        ThePreferences().SetFloat(kPosition, (perfectArea->WorldCenter().y - screen.y) / screen.height);
        ThePreferences().SetFloat(kSliderValue, scrollbar->Value());
    }
    void ButtonDone_OnClick() const {
        Tracking::LogChangePerfectPosDone();
        perfectAreaArrangerRect->SetActive(false);
        ThePreferences().Save();
    }
    void ButtonClose_OnClick() {
        OnClose();
        ThePreferences().Save();
        const auto* play = engine::TheWorld().FindAny<GamePlaySceneController>();
        if (!play || !GamePlayCore::GetInstance(false)) return;
        ChangeSyncLineBaseOnTouch::SetPerfectAreaPosition();
        play->setLaneDefault();
    }
    DESCRIBED(PerfectAreaSettingPopup, adaptableToggle, fixToggle, setPerfectAreaPositionBtn, perfectAreaArrangerRect,
              scrollbar, perfectArea, onboarding, onboardingTextTop, onboardingTextBottom, OnAdaptableToggle,
              OnFixedPerfectAreaToggle, ButtonSetPosition_OnClick, OnScrollbarValueChanged, ButtonDone_OnClick,
              ButtonClose_OnClick)

private:
    void ShowMode(bool isFixed) const {
        fixToggle->SetSilently(isFixed);
        adaptableToggle->SetSilently(!isFixed);
        setPerfectAreaPositionBtn->SetActive(isFixed);
    }
};

}  // namespace game
