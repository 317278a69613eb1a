/*
 * Eases an image's scale and color towards a pressed look while a force center is in reach, and
 * back to the original otherwise. The manager supplies the centers and enables the component;
 * OnFrame picks the target look, goes part of the way to it, and disables the component once it is
 * at rest.
 */
#include "game/effects/designer/motion/SpringyObjectEffect.h"

#include "engine/base/Log.h"
#include "engine/motion/TweenValue.h"
#include "engine/time/Clock.h"
#include "engine/ui/RectBox.h"
#include "game/effects/Showing.h"
#include "game/effects/designer/Tools.h"
#include "game/effects/designer/motion/SpringEffectManager.h"

namespace game {
namespace {

constexpr float kAtRest = 0.01f, kStiffnessToRate = 0.05f;

}  // namespace

void SpringyObjectEffect::OnCreated() {
    _originalLocalScale = Owner().LocalScale();
    if (const engine::Color* color = ColorOf(&Owner())) _originalColor = *color;
    else
        engine::LogWarning("SpringyObjectEffect on " + Owner().name +
                           " does not have an Image component. Color effect will not apply.");
    SetEnabled(false);
}

std::optional<float> SpringyObjectEffect::PressStrength() const {
    // The centers are in canvas coordinates, so the object's place must be too.
    const engine::Vec2 place = _myManager->canvasRectTransform->Owner().ToLocal(Owner().Position());
    float nearest = std::numeric_limits<float>::max();
    for (const engine::Vec2 center : _myManager->ActiveForceCenters())
        nearest = std::min(nearest, glm::distance(center, place));
    if (nearest > _myManager->contagionRadius) return {};
    // With a radius of 100, a distance of 25 gives 0.75. A distance of 0 skips the division, which
    // a radius of 0 would spoil.
    return nearest > 0 ? 1 - nearest / _myManager->contagionRadius : 1;
}

engine::Vec3 SpringyObjectEffect::TargetLocalPosition() const { return Owner().LocalPosition() + push_; }

void SpringyObjectEffect::OnFrame() {
    if (!_myManager) return SetEnabled(false);
    engine::Vec3 scale = _originalLocalScale;
    engine::Color tint = _originalColor;
    if (const auto strength = PressStrength()) {
        engine::Random& chance = EffectChance();
        // Drawn once and kept until the press is out of reach; a new draw every frame would make
        // the target jump.
        if (!drawn_) {
            const engine::Vec3 part{chance.Float(), chance.Float(), chance.Float()};
            drawn_ = Drawn{glm::mix(minScaleAtMaxPress, maxScaleAtMaxPress, part),
                           colorGradientAtMaxPress.At(chance.Float())};
        }
        // Only TargetLocalPosition uses the push, which is not clamped as scale and tint are.
        push_ = directionAtMaxPress * directionMapping.At(*strength);
        scale = glm::mix(scale, scale * drawn_->scale, Clamp01(scaleMapping.At(*strength)));
        tint = engine::Mix(tint, drawn_->tint, Clamp01(colorMapping.At(*strength)));
    } else {
        drawn_.reset();
        push_ = engine::Vec3(0);
    }
    // At stiffness 200, a frame of 0.02 seconds covers 0.2 of the remaining way. The clamp
    // prevents overshooting.
    const float step =
        Clamp01(std::min(engine::TheClock().delta, maxAllowedDeltaTime) * springStiffness * kStiffnessToRate);
    Owner().SetLocalScale(glm::mix(Owner().LocalScale(), scale, step));
    engine::Color* color = ColorOf(&Owner());
    if (color) *color = engine::Mix(*color, tint, step);

    const bool rests = glm::distance(Owner().LocalScale(), _originalLocalScale) < kAtRest &&
                       (!color || Distance(*color, _originalColor) < kAtRest);
    // The manager wakes objects only when force begins, so one out of reach must stay enabled to
    // notice a press sliding towards it.
    if (rests && !_myManager->IsForceActive()) SetEnabled(false);
}

}  // namespace game
