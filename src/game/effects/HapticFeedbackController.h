#pragma once
#include "game/config/features/EffectFeatures.h"
#include "game/kit/singletons/SceneSingleton.h"

namespace game {

// Lets the phone be felt.
class HapticFeedbackController : public SingletonMonoDontDestroy<HapticFeedbackController> {
public:
    void Haptic(HapticTypeConfig type);
    void Transient(float intensity, float sharpness);  // one short pulse
    void TileHaptic() { Haptic(HapticTypeConfig::LightImpact); }
    DESCRIBED(HapticFeedbackController)
};

}  // namespace game
