/*
 * Moves its own entity from waypoint to waypoint around the position it had at creation. A shake
 * is a routine that advances once a frame, and GetDampingFactor shrinks both its reach and its
 * speed as time passes. Starting a shake ends the one before, so a single routine writes the
 * position.
 */
#include "game/effects/camera/CameraTransformShaker.h"

#include <numbers>

#include "engine/base/math/Random.h"
#include "engine/motion/TweenValue.h"
#include "engine/time/Clock.h"
#include "game/config/features/EffectFeatures.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/features/TileFeatures.h"
#include "game/effects/Showing.h"
#include "game/kit/Singleton.h"

namespace game {
namespace {

using engine::Vec3;

constexpr float kMostIntensity = 2;
constexpr float kStartSpeed = 8, kEndSpeed = 4;  // of a wandering camera, units a second
constexpr float kPi = std::numbers::pi_v<float>;

}  // namespace

bool CameraTransformShaker::TakeConfig(float& intensity, float& duration) {
    const auto& feature = Singleton::FeatureConfig().CameraShake;
    if (!feature.IsEnabled()) return false;
    intensity = std::clamp(feature.Config().Intensity, 0.0f, kMostIntensity);
    duration = feature.Config().Duration;
    return true;
}

void CameraTransformShaker::OnEnabled() {
    if (!TakeConfig(_intensity, _duration)) return;
    Listen(MessageBusType::EndTileLongOverlay, {this, &CameraTransformShaker::OnEndTileLongOverlay});
}

// The message may carry a factor for the strength; without one the factor is 1.
void CameraTransformShaker::OnEndTileLongOverlay(const Message& message) {
    const auto& feature = Singleton::FeatureConfig().NewUIXLongNote;
    if (!feature.IsEnabled() || !feature.Config().CameraShakeEnabled) return;
    StartShakingWithCustomParams(feature.Config().CameraShakeIntensity * message.data.Or(1.0f),
                                 feature.Config().CameraShakeDuration);
}

void CameraTransformShaker::StartShakingWithCustomParams(float intensity, float duration) {
    shaking_.End();
    shaking_ = Start(Shake(intensity, duration));
}

// Falls from 1 at progress 0 to 0 at progress 1, faster with more strength. Halfway, strength 0
// gives (1 - 0.25) cubed, about 0.42, and strength 0.5 about 0.16.
float CameraTransformShaker::GetDampingFactor(float progress) const {
    const float left = 1 - std::pow(Clamp01(progress), 2 - 1.75f * Clamp01(_dampingStrength));
    return left * left * left;
}

engine::Routine CameraTransformShaker::Shake(float intensity, float duration) {
    engine::Random& chance = EffectChance();
    float progress = 0, angle = chance.Float(-kPi, kPi);
    while (true) {
        const float damping = GetDampingFactor(progress);
        // Half a turn leads back across the centre. An influence of 0.5 adds up to 45 degrees
        // either way.
        angle += kPi + _noiseAngleInfluence * (chance.Float() - 0.5f) * kPi;
        const Vec3 from = Owner().LocalPosition();
        const Vec3 to = _originalPosition + Vec3(std::cos(angle), std::sin(angle), 0) * intensity * damping;
        const float length = glm::distance(from, to), speed = engine::Mix(kEndSpeed, kStartSpeed, damping);
        // Once damping is 0, one leg leads home and the next has no length, which ends the shake.
        // This also guards the division by length below.
        if (length <= 0) co_return;
        for (float part = 0; part < 1;) {
            const float delta = engine::TheClock().delta;
            // A leg under way is finished even when the duration has run out. A duration of 0
            // still gives one full leg and the way back.
            progress = duration > 0 ? progress + delta / duration : 1;
            part += delta / length * speed;
            Owner().SetLocalPosition(part < 1 ? engine::Mix(from, to, part) : to);
            co_await engine::NextFrame();
        }
    }
}

}  // namespace game
