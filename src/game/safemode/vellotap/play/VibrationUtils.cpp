/*
 * Passes a vibration on to the phone if the player's setting allows it, as a single transient or
 * as a continuous one of a given length.
 */
#include "game/safemode/vellotap/play/VibrationUtils.h"

#include "game/player/device/HapticFeedbackController.h"
#include "game/safemode/vellotap/data/CoreData.h"
#include "game/safemode/vellotap/services/RemoteData.h"

namespace game::vellotap {

VibrationConfig& VibrationUtils::Config() { return RemoteData::Instance().VibrationConfig; }
bool VibrationUtils::VirateIsOn() { return CoreData::instanceSafe().globalData.IsVibrateOn; }

void VibrationUtils::Vibrate(VibrationType type) {
    constexpr float kPulse = 0.1f;  // seconds of one short pulse
    if (!VirateIsOn() || type.Intensity <= 0 || type.Sharpness <= 0 || type.Duration <= 0) return;
    const HapticFeedbackController& phone = HapticFeedbackController::Instance();
    // The comparison is exact, so the default notes of 0.04 and 0.01 seconds take the continuous
    // way.
    if (type.Duration == kPulse) phone.Transient(type.Intensity, type.Sharpness);
    else phone.Continuous(type.Intensity, type.Sharpness, type.Duration);
}

}  // namespace game::vellotap
