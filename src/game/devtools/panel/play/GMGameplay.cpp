#include "game/devtools/panel/play/GMGameplay.h"

#include "engine/base/text/Format.h"
#include "engine/files/Preferences.h"
#include "engine/time/Clock.h"
#include "engine/ui/Label.h"
#include "engine/ui/widgets/Slider.h"
#include "engine/ui/widgets/Toggle.h"
#include "game/config/DeveloperSwitches.h"
#include "game/gameplay/engine/GamePlayCore.h"

namespace game {
namespace {

constexpr const char* MIN_SWIPE_DISTANCE_KEY = "MIN_SWIPE_DISTANCE_KEY";

GamePlayCore* Play() { return GamePlayCore::IsInstanceValid() ? &GamePlayCore::Instance() : nullptr; }

void Recompute() {
    if (Play()) Play()->CalculateHitBox();
}

void Write(const engine::Ref<engine::Label>& label, float value) {
    if (label) label->text = engine::FormatNumber(value, "0.##");
}

}  // namespace

void GMGameplay::OnEnabled() {
    messages_.Add(MessageBusType::GameplaySetupCompleted, {this, &GMGameplay::Setup});
    RefreshUI();
}

void GMGameplay::Setup(const Message&) { RefreshUI(); }

void GMGameplay::RefreshUI() {
    DeveloperSwitches& tuned = TheDeveloperSwitches();
    tuned.flickDistance = engine::ThePreferences().Float(MIN_SWIPE_DISTANCE_KEY, 1);
    speedSlider->SetSilently(engine::TheClock().scale);
    sizeSlider->SetSilently(tuned.additionSize);
    offsetSlider->SetSilently(tuned.yOffset);
    flickDistanceSlider->SetSilently(tuned.flickDistance);
    Write(speedText, speedSlider->Value());
    Write(sizeText, sizeSlider->Value());
    Write(offsetText, offsetSlider->Value());
    Write(flickDistanceText, flickDistanceSlider->Value());
    autoToggle->SetSilently(Play() && Play()->isAutoPlay);
    showDebugToggle->SetSilently(tuned.isShowDebugLine);
    touchAssistant->SetSilently(tuned.useTouchAssistant);
    TouchCountToggle->SetSilently(touchCountObj->OwnActive());
    showGreenBG->SetSilently(tuned.isUseGreenBG);
    content->SetActive(true);
    hideText->text = "Hide";
}

void GMGameplay::ShowHideContent() {
    if (!content) return;
    content->SetActive(!content->OwnActive());
    hideText->text = content->OwnActive() ? "Hide" : "Show";
}

void GMGameplay::OnAutoToggle(bool value) {
    if (Play()) Play()->isAutoPlay = value;
}

void GMGameplay::OnSpeedValueChanged(float value) {
    engine::TheClock().scale = value;
    Write(speedText, value);
}

void GMGameplay::OnSizeValueChanged(float value) {
    TheDeveloperSwitches().additionSize = value;
    Write(sizeText, value);
    Recompute();
}

void GMGameplay::OnYOffsetValueChanged(float value) {
    TheDeveloperSwitches().yOffset = value;
    Write(offsetText, value);
    Recompute();
}

void GMGameplay::OnFlickDistanceValueChanged(float value) {
    TheDeveloperSwitches().flickDistance = value;
    engine::ThePreferences().SetFloat(MIN_SWIPE_DISTANCE_KEY, value);
    Write(flickDistanceText, value);
}

void GMGameplay::OnResetSpeed() {
    speedSlider->Set(1);
    sizeSlider->Set(1);
    offsetSlider->Set(0);
}

void GMGameplay::OnShowDebugLine(bool value) { TheDeveloperSwitches().isShowDebugLine = value; }

void GMGameplay::OnTouchAssistant(bool value) { TheDeveloperSwitches().useTouchAssistant = value; }

void GMGameplay::onShowTouchCount(bool value) { touchCountObj->SetActive(value); }

void GMGameplay::onShowGreenBG(bool value) {
    TheDeveloperSwitches().isUseGreenBG = value;
    MessageBus::Announce({MessageBusType::OnChangeBGGreen, {}});
}

void GMGameplay::ButtonSkipTutorialCheck_OnClick() { TheDeveloperSwitches().SkipTutorialReviveCheck = true; }

}  // namespace game
