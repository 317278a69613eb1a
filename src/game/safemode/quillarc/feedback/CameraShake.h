#pragma once
#include "engine/scene/Component.h"

namespace game::quillarc {

enum class VibrateType : int {
    None = 0,
    Light = 1,
    Medium = 2,
    Heavy = 3,
    Success = 4,
    Warning = 5,
    Failure = 6,
    Selection = 7
};
DESCRIBED_ENUM(VibrateType, None, Light, Medium, Heavy, Success, Warning, Failure, Selection)

// Shakes the camera of its object, and vibrates the phone unless the player has switched that off.
class CameraShake final : public engine::Component {
public:
    static constexpr const char* VIBRATE_KEY = "Setting_Vibrate";
    static CameraShake* Instance();
    bool enableShake = true, enableVibrate = true;
    VibrateType vibrateType = VibrateType::Medium;

    void Shake(float duration, float magnitude);
    void SetVibrate(bool value) { enableVibrate = value; }  // unused in the game
    DESCRIBED(CameraShake, enableShake, enableVibrate, vibrateType, Shake, SetVibrate)

private:
    void OnCreated() override;
    engine::Routine Shaking(float duration, float magnitude);
    engine::Vec3 originalPos{0};
    engine::Started shaking_;
};

}  // namespace game::quillarc
