#pragma once
#include <optional>

namespace game::vellotap {

struct VibrationType {
    float Intensity = 0, Sharpness = 0, Duration = 0;  // seconds
};

// How notes are felt.
struct VibrationConfig {
    std::optional<VibrationType> shortNote, longNote;
    VibrationType ShortNote() const { return shortNote.value_or(VibrationType{1, 0.5f, 0.04f}); }
    VibrationType LongNote() const { return longNote.value_or(VibrationType{0.1f, 0.1f, 0.01f}); }
};

struct VibrationUtils {
    static VibrationConfig& Config();
    static void Vibrate(VibrationType type);  // does nothing for a vibration without intensity or duration
    static void Vibrate(VibrationType type, float duration) {
        type.Duration = duration;
        Vibrate(type);
    }
    static bool VirateIsOn();
    static bool DisableForLowDevices() { return false; }
};

}  // namespace game::vellotap
