/*
 * Jolts the object around the place it had when it was created, then puts it back there. Shake
 * replaces a running shake with a new routine, which moves the object once a frame.
 */
#include "game/safemode/quillarc/feedback/CameraShake.h"

#include "engine/base/math/Random.h"
#include "engine/files/Preferences.h"
#include "engine/scene/Entity.h"
#include "engine/time/Clock.h"
#include "game/player/device/HapticFeedbackController.h"

namespace game::quillarc {
namespace {
engine::PerRun<engine::Ref<CameraShake>> instance;
}

CameraShake* CameraShake::Instance() { return instance->Get(); }

void CameraShake::OnCreated() {
    *instance = this;
    originalPos = Owner().LocalPosition();
    enableVibrate = engine::ThePreferences().Int(VIBRATE_KEY, 1) == 1;
}

// With enableShake off there is no vibration either.
void CameraShake::Shake(float duration, float magnitude) {
    if (!enableShake) return;
    // Two routines would both write the position. The new one starts from originalPos, so a shake
    // cut short leaves no drift.
    shaking_.End();
    shaking_ = Start(Shaking(duration, magnitude));
    if (enableVibrate) HapticFeedbackController::Instance().PlayHaptic();
}
engine::Routine CameraShake::Shaking(float duration, float magnitude) {
    engine::Random& random = engine::TheRandom();
    // At 60 frames a second, a duration of 0.07 gives five offsets, at about 0, 0.017, 0.033, 0.05
    // and 0.067 seconds.
    for (float time = 0; time < duration; time += engine::TheClock().delta) {
        const engine::Vec3 off(random.Float(-1, 1), random.Float(-1, 1), 0);
        Owner().SetLocalPosition(originalPos + off * magnitude);
        co_await engine::NextFrame();
    }
    Owner().SetLocalPosition(originalPos);
}

}  // namespace game::quillarc
