#include "game/safemode/tamborel/effects/CameraShakeV2.h"

#include "engine/base/math/Noise.h"
#include "engine/base/math/Random.h"
#include "engine/scene/Entity.h"
#include "engine/time/Clock.h"

namespace game::tamborel {

void CameraShakeV2::OnCreated() {
    seed = engine::TheRandom().Float();
    originalLocalPosition = Owner().LocalPosition();
    originalLocalRotation = Owner().LocalRotation();
}

void CameraShakeV2::OnFrame() {
    const float strength = SmoothShakeToApply();
    const float time = static_cast<float>(engine::TheClock().time) * shakeFrequency;
    const auto shake = [&](engine::Vec3 most, float first) {
        const auto noise = [&](float number) { return 2 * engine::Noise(seed + first + number, time) - 1; };
        return most * engine::Vec3(noise(0), noise(1), noise(2)) * strength;
    };
    Owner().SetLocalPosition(originalLocalPosition + shake(maximumTranslationShake, 0));
    Owner().SetLocalRotation(originalLocalRotation * engine::FromEuler(shake(maximumAngularShake, 3)));
    currentShakeAmount = std::clamp(currentShakeAmount - shakeRecoverPerSecond * engine::TheClock().delta, 0.0f, 1.0f);
}

}  // namespace game::tamborel
