#pragma once
#include "engine/ui/Label.h"
#include "engine/ui/widgets/Button.h"
#include "engine/ui/widgets/Dropdown.h"
#include "engine/ui/widgets/Slider.h"
#include "engine/ui/widgets/TextField.h"
#include "game/config/features/EffectFeatures.h"
#include "game/kit/singletons/SingletonOf.h"

namespace game::vellotap {

// How strongly the play shakes and vibrates. Testers change it with the panel below; nothing keeps it.
struct FeedbackTuning : SingletonOf<FeedbackTuning> {
    float strengthShakeCamera = 2, durationShakeCamera = 0.1f;
    float zoomInDuration = 0.25f, zoomOutDuration = 0.25f;
    float zoomAmount = 0.1f;  // the part by which a combo draws nearer
    float frequencyShakeCameraCombo = 0.5f;
    float strengthShakeCameraMissingNote = 0.4f, durationShakeCameraMissingNote = 0.1f;
    float frequencyShakeCameraMissingNote = 0.5f;
    HapticTypeConfig CurrentHapticTypePlayBtn = HapticTypeConfig::MediumImpact;
    HapticTypeConfig CurrentHapticTypeMiss = HapticTypeConfig::RigidImpact;
    HapticTypeConfig CurrentHapticMoodChange = HapticTypeConfig::Success;
};

// A hidden panel for testers: with the setting developer.keys, a finger that rests for six seconds opens it.
class HapticDebugUI final : public engine::Component {
public:
    float holdTime = 6;
    engine::Ref<engine::Entity> panel;
    // Which vibration, and where: on the play button or with a missed note.
    engine::Ref<engine::Dropdown> typeDropdown, placeDropdown;
    engine::Ref<engine::Label> zoomAmout_lb;
    engine::Ref<engine::Slider> zoomSlider;
    engine::Ref<engine::TextField> zoomInDuration_IF, zoomOutDuration_IF, shakeStrengthInput, shakeDurationInput;
    engine::Ref<engine::TextField> shakeComboFrequencyInput, shakeMissingFrequencyInput, shakeMissingStrengthInput;
    engine::Ref<engine::TextField> shakeMissingDurationInput;
    engine::Ref<engine::Button> applyBtn, closeBtn;

    void ShowPanel();
    void HidePanel();
    void ApplySetting();
    void OnSliderChanged(float value);
    DESCRIBED(HapticDebugUI, holdTime, panel, typeDropdown, placeDropdown, zoomAmout_lb, zoomSlider, zoomInDuration_IF,
              zoomOutDuration_IF, shakeStrengthInput, shakeDurationInput, shakeComboFrequencyInput,
              shakeMissingFrequencyInput, shakeMissingStrengthInput, shakeMissingDurationInput, applyBtn, closeBtn)

private:
    struct Input {
        engine::TextField* field;
        float& value;
        int decimals;
        std::string_view said;  // name in the log line that is written when the value changes
    };
    std::vector<Input> Inputs() const;
    void ShowValues();
    void OnFirstFrame() override;
    void OnFrame() override;
    float currentHold = 0;
    bool isShowPanel = false;
};

}  // namespace game::vellotap
