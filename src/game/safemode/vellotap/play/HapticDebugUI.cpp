#include "game/safemode/vellotap/play/HapticDebugUI.h"

#include <fmt/format.h>

#include "engine/base/Log.h"
#include "engine/base/text/ParseNumber.h"
#include "engine/base/text/Text.h"
#include "engine/files/Settings.h"
#include "engine/input/Input.h"
#include "engine/motion/TweenValue.h"
#include "engine/time/Clock.h"

namespace game::vellotap {

std::vector<HapticDebugUI::Input> HapticDebugUI::Inputs() const {
    FeedbackTuning& t = FeedbackTuning::Instance();
    return {{shakeStrengthInput.Get(), t.strengthShakeCamera, 2, "Camera shake strength updated: "},
            {shakeDurationInput.Get(), t.durationShakeCamera, 2, "Camera shake duration updated: "},
            {zoomInDuration_IF.Get(), t.zoomInDuration, 2, {}},
            {zoomOutDuration_IF.Get(), t.zoomOutDuration, 2, {}},
            {shakeComboFrequencyInput.Get(), t.frequencyShakeCameraCombo, 1, {}},
            {shakeMissingStrengthInput.Get(), t.strengthShakeCameraMissingNote, 2, {}},
            {shakeMissingDurationInput.Get(), t.durationShakeCameraMissingNote, 2, {}},
            {shakeMissingFrequencyInput.Get(), t.frequencyShakeCameraMissingNote, 1, {}}};
}

void HapticDebugUI::OnFirstFrame() {
    if (closeBtn) closeBtn->clicked += {this, &HapticDebugUI::HidePanel};
    if (applyBtn) applyBtn->clicked += {this, &HapticDebugUI::ApplySetting};
    if (zoomSlider) zoomSlider->changed += {this, &HapticDebugUI::OnSliderChanged};
}
void HapticDebugUI::ShowValues() {
    for (const Input& input : Inputs()) {
        if (input.field) input.field->SetText(fmt::format("{:.{}f}", input.value, input.decimals));
    }
    const float zoom = FeedbackTuning::Instance().zoomAmount;
    if (zoomSlider) zoomSlider->SetSilently(zoom);
    if (zoomAmout_lb) zoomAmout_lb->text = fmt::format("{:.1f} %", zoom);
}
void HapticDebugUI::OnSliderChanged(float value) {
    if (zoomAmout_lb) zoomAmout_lb->text = fmt::format("{:.1f} %", value);
    engine::Log(fmt::format("Slider value: {}", value));
}

void HapticDebugUI::OnFrame() {
    if (!engine::TheSettings().Bool("developer.keys")) return;
    const auto& touches = engine::TheInput().Touches();
    if (touches.empty() || touches.front().phase != engine::TouchPhase::Stationary) {
        currentHold = 0;
        return;
    }
    currentHold += engine::TheClock().delta;
    if (currentHold >= holdTime && panel && !panel->OwnActive()) ShowPanel();
}

void HapticDebugUI::ShowPanel() {
    isShowPanel = true;
    ShowValues();
    panel->SetActive(true);
    panel->SetLocalScale(engine::Vec3(0));
    engine::ScaleTo(*panel, 1.0f, 0.3).SetEase(engine::Ease::OutBack);
}
void HapticDebugUI::HidePanel() {
    isShowPanel = false;
    engine::ScaleTo(*panel, 0.0f, 0.2).OnComplete({*this, [this] { panel->SetActive(false); }});
}

void HapticDebugUI::ApplySetting() {
    using enum HapticTypeConfig;
    static constexpr HapticTypeConfig kTypes[] = {None,        Selection,   LightImpact, MediumImpact,
                                                  HeavyImpact, RigidImpact, SoftImpact,  Success};
    FeedbackTuning& tuning = FeedbackTuning::Instance();
    if (typeDropdown && placeDropdown) {
        const int place = placeDropdown->Value(), type = typeDropdown->Value();
        engine::Log(fmt::format("placeDropdown.value = {}", place));
        const bool isMiss = place == 1;
        engine::LogWarning(fmt::format("Dropdown {} - select item: {}", isMiss ? "missing note" : "type", type));
        const auto index = static_cast<std::size_t>(std::clamp(type, 0, static_cast<int>(std::size(kTypes)) - 1));
        (isMiss ? tuning.CurrentHapticTypeMiss : tuning.CurrentHapticTypePlayBtn) = kTypes[index];
    }
    for (const Input& input : Inputs()) {
        const auto number = input.field ? engine::ParseNumber<float>(engine::Trim(input.field->Text())) : std::nullopt;
        if (!number) continue;
        input.value = std::max(*number, 0.0f);
        if (!input.said.empty()) engine::LogWarning(fmt::format("{}{}", input.said, input.value));
    }
    if (!zoomSlider) return;
    tuning.zoomAmount = zoomSlider->Value();
    engine::LogWarning(fmt::format("Zoom Amount updated: {}", tuning.zoomAmount));
}

}  // namespace game::vellotap
