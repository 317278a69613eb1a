/*
 * Two separate reactions to touch. GlobalTapFx keeps one effect for each finger, moves it along,
 * and swaps it for a short-lived ghost when the finger leaves. In the other, SpringEffectManager
 * gathers the presses of a frame as points on its canvas and enables the springy objects when
 * pressing begins. Each SpringyObjectEffect then reads those points, eases its scale and colour
 * towards a target, and disables itself once it is back at rest and nothing presses.
 */
#include "game/effects/designer/TouchReactions.h"

#include <fmt/format.h>

#include "engine/base/Log.h"
#include "engine/input/Input.h"
#include "engine/motion/TweenValue.h"
#include "engine/scene/World.h"
#include "engine/time/Clock.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Label.h"
#include "engine/ui/RectBox.h"
#include "game/effects/Showing.h"
#include "game/effects/designer/TransformOverDuration.h"

namespace game {
namespace {
// The press plays the curve from 0 to 0.2 and the release from 0.675 to 1; the stretch between
// them is not played.
constexpr float kPressEnd = 0.2f, kReleaseStart = 0.675f;  // on the curves of the pulses
// The default stiffness of 200 gives a rate of 200 * 0.05 = 10 per second.
constexpr float kAtRest = 0.01f, kStiffnessToRate = 0.05f;
}  // namespace

void GlobalTapFx::OnFirstFrame() {
    if (const engine::Canvas* canvas = engine::Canvas::Of(Owner())) parentCanvas = &canvas->Owner();
    if (parentCanvas && startObjectPrefab && releaseObjectPrefab) return;
    engine::LogError("GlobalTapFx needs a canvas above it and two templates that are parts of an interface.");
    SetEnabled(false);
}

void GlobalTapFx::OnFrame() {
    if (!parentCanvas) return;
    for (const engine::Touch& touch : engine::TheInput().Touches()) {
        // Looked up before ProcessTapBegan changes the map. A finger whose beginning was not seen
        // here has no entry and is passed over until it begins anew.
        const auto tap = activeTaps.find(touch.finger);
        if (touch.phase == engine::TouchPhase::Began) ProcessTapBegan(touch);
        else if (tap == activeTaps.end()) continue;
        else if (touch.Over()) ProcessTapEndedOrCanceled(touch);
        else if (tap->second.effect) SetFxPosition(*tap->second.effect, touch.position);
    }
    UpdateDebugText();
}

void GlobalTapFx::OnDisabled() {
    // The map is emptied before its effects go, so enabling the component again starts without old
    // taps.
    for (const auto& [finger, tap] : std::exchange(activeTaps, {})) {
        if (tap.effect) DestroyAfter(*tap.effect, 0);
    }
}

void GlobalTapFx::ProcessTapBegan(const engine::Touch& touch) {
    // If this finger still has an effect, it must go first; overwriting the entry would leave that
    // effect on the canvas with nothing to remove it.
    DestroyCurrentFxInstance(touch.finger);
    engine::Entity& effect = Spawn(*startObjectPrefab, fmt::format("TapFx_{}_Active", touch.finger), touch.position);
    activeTaps[touch.finger] = {&effect, engine::TheClock().time};
    if (auto* pulse = effect.Get<TransformOverDuration>()) pulse->PulseFromTo(0, kPressEnd, startDuration, true);
}

void GlobalTapFx::ProcessTapEndedOrCanceled(const engine::Touch& touch) {
    DestroyCurrentFxInstance(touch.finger);
    engine::Entity& ghost =
        Spawn(*releaseObjectPrefab, fmt::format("TapFx_{}_Release_Ghost", touch.finger), touch.position);
    auto* pulse = ghost.Get<TransformOverDuration>();
    // A ghost that cannot pulse is removed at once instead of standing still for releaseDuration.
    if (!pulse) return engine::Destroy(ghost);
    pulse->PulseFromTo(kReleaseStart, 1, releaseDuration, true);
    DestroyAfter(ghost, releaseDuration);
}

engine::Entity& GlobalTapFx::Spawn(const engine::RectBox& prefab, std::string name, engine::Vec2 onScreen) const {
    engine::Entity& effect = engine::Copy(prefab.Owner(), parentCanvas.Get());
    effect.name = std::move(name);
    // The copy is switched on here, so the template itself may stay inactive in the scene.
    effect.SetActive(true);
    SetFxPosition(effect, onScreen);
    return effect;
}

void GlobalTapFx::SetFxPosition(engine::Entity& effect, engine::Vec2 onScreen) const {
    effect.SetLocalPosition({engine::Canvas::PointOn(*parentCanvas, onScreen), 0});
}

void GlobalTapFx::DestroyCurrentFxInstance(int finger) {
    // Taking the entry out and destroying its effect belong together. For an unknown finger the
    // extracted node is empty and nothing happens.
    const auto tap = activeTaps.extract(finger);
    if (tap && tap.mapped().effect) engine::Destroy(*tap.mapped().effect);
}

void GlobalTapFx::UpdateDebugText() const {
    if (!debugText) return;
    debugText->text = activeTaps.empty() ? "Debug:\n-" : "Debug:";
    for (const auto& [finger, tap] : activeTaps) {
        // With a startDuration of 0.2, a finger down for 0.15 s reads "Start" and one down for
        // 0.25 s reads "Hold".
        debugText->text += fmt::format("\nID {}: {}", finger,
                                       engine::TheClock().time - tap.startTime < startDuration ? "Start" : "Hold");
    }
}

// --- springs

void SpringEffectManager::OnCreated() {
    if (!canvasRectTransform) {
        engine::LogError(
            "SpringEffectManager: 'Canvas RectTransform' is not assigned. This manager will not function.");
        return SetEnabled(false);
    }
    for (auto* object : canvasRectTransform->Owner().GetAllBelow<SpringyObjectEffect>(engine::Inactive::Include))
        RegisterSpringyObject(*object);
    if (!_managedSpringyObjects.empty()) return;
    engine::LogWarning(
        fmt::format("SpringEffectManager on '{}' found no SpringyObjectEffect children under its assigned Canvas '{}'.",
                    Owner().name, canvasRectTransform->Owner().name));
}

void SpringEffectManager::RegisterSpringyObject(SpringyObjectEffect& object) {
    object.SetManager(this);
    const engine::Ref<SpringyObjectEffect> added(object);
    // Registering an object twice keeps a single entry, though its manager is set each time.
    if (std::ranges::find(_managedSpringyObjects, added) == _managedSpringyObjects.end())
        _managedSpringyObjects.push_back(added);
}
void SpringEffectManager::UnregisterSpringyObject(const SpringyObjectEffect& object) {
    std::erase_if(_managedSpringyObjects, [&](const auto& one) { return one.Get() == &object; });
}

void SpringEffectManager::AddScreenPositionToForceCenters(engine::Vec2 place) {
    AddLocalPositionToForceCenters(engine::Canvas::PointOn(canvasRectTransform->Owner(), place));
}
void SpringEffectManager::TriggerPosition(engine::Key key) {
    // A key that is not listed gives an index equal to the number of keys, which fails the test
    // below. With three keys and two positions, the third key gets the warning as well.
    const auto index =
        static_cast<std::size_t>(std::ranges::find(keysToApplyForce, static_cast<int>(key)) - keysToApplyForce.begin());
    if (canvasRectTransform && index < std::min(keysToApplyForce.size(), positionsToApplyForce.size()) &&
        positionsToApplyForce[index]) {
        AddLocalPositionToForceCenters(canvasRectTransform->Owner().ToLocal(positionsToApplyForce[index]->Position()));
        return;
    }
    engine::LogWarning(fmt::format("Key {} does not have a mapped position or is out of range for manager '{}'.",
                                   static_cast<int>(key), Owner().name));
}

void SpringEffectManager::OnFrame() {
    if (!canvasRectTransform) return;
    for (const int key : keysToApplyForce) {
        if (engine::TheInput().Held(static_cast<engine::Key>(key))) TriggerPosition(static_cast<engine::Key>(key));
    }
    for (const engine::Touch& touch : engine::TheInput().Touches()) {
        if (!touch.Over()) AddScreenPositionToForceCenters(touch.position);
    }
    const bool wasActive = IsForceActive();
    // Presses collect in triggered_ and become the centres here, which leaves triggered_ empty for
    // the next frame. A press therefore has to be added anew in each frame to last, and one added
    // from elsewhere after this step counts in the next frame.
    centers_ = std::exchange(triggered_, {});
    std::erase_if(centers_, [this](engine::Vec2 center) { return !canvasRectTransform->Area().Contains(center); });
    // Objects are woken just when pressing begins. That is enough for those already awake, since
    // an object with a manager does not go to sleep while any centre remains.
    if (wasActive || !IsForceActive()) return;
    for (const auto& object : _managedSpringyObjects) {
        if (object) object->SetEnabled(true);
    }
}

void SpringyObjectEffect::OnCreated() {
    // The scale and colour found here are the rest state that OnFrame returns to, so they must be
    // read before a press alters them.
    _originalLocalScale = Owner().LocalScale();
    if (const engine::Color* color = ColorOf(&Owner())) _originalColor = *color;
    else
        engine::LogWarning("SpringyObjectEffect on " + Owner().name +
                           " does not have an Image component. Color effect will not apply.");
    SetEnabled(false);
}

// Needs a manager, which OnFrame checks first. With a radius of 100, a centre 25 away gives 0.75,
// one at 100 gives 0 and one at 101 gives none. Without centres the distance stays at its maximum,
// out of reach.
std::optional<float> SpringyObjectEffect::PressStrength() const {
    const engine::Vec2 place = _myManager->canvasRectTransform->Owner().ToLocal(Owner().Position());
    float nearest = std::numeric_limits<float>::max();
    for (const engine::Vec2 center : _myManager->ActiveForceCenters())
        nearest = std::min(nearest, glm::distance(center, place));
    if (nearest > _myManager->contagionRadius) return {};
    // A distance of zero is answered apart, which also avoids dividing zero by a radius of zero.
    return nearest > 0 ? 1 - nearest / _myManager->contagionRadius : 1;
}

engine::Vec3 SpringyObjectEffect::TargetLocalPosition() const { return Owner().LocalPosition() + push_; }

void SpringyObjectEffect::OnFrame() {
    if (!_myManager) return SetEnabled(false);
    engine::Vec3 scale = _originalLocalScale;
    engine::Color tint = _originalColor;
    if (const auto strength = PressStrength()) {
        engine::Random& chance = EffectChance();
        // Scale and tint are drawn by chance once and kept until the object is out of reach;
        // drawing in each frame would make it flicker.
        if (!drawn_) {
            const engine::Vec3 part{chance.Float(), chance.Float(), chance.Float()};
            drawn_ = Drawn{glm::mix(minScaleAtMaxPress, maxScaleAtMaxPress, part),
                           colorGradientAtMaxPress.At(chance.Float())};
        }
        push_ = directionAtMaxPress * directionMapping.At(*strength);
        // For a rest scale of 1, a drawn scale of 1.2 and a mapped strength of 0.5, the target is
        // 1.1.
        scale = glm::mix(scale, scale * drawn_->scale, Clamp01(scaleMapping.At(*strength)));
        tint = engine::Mix(tint, drawn_->tint, Clamp01(colorMapping.At(*strength)));
    } else {
        drawn_.reset();
        push_ = engine::Vec3(0);
    }
    // The cap on the frame time limits the jump after a stall: with the defaults, 0.0333 * 200 *
    // 0.05 moves it about a third of the way, however long the frame was. The clamp keeps a high
    // stiffness from overshooting the target.
    const float step =
        Clamp01(std::min(engine::TheClock().delta, maxAllowedDeltaTime) * springStiffness * kStiffnessToRate);
    Owner().SetLocalScale(glm::mix(Owner().LocalScale(), scale, step));
    engine::Color* color = ColorOf(&Owner());
    if (color) *color = engine::Mix(*color, tint, step);

    // Easing by a fraction comes ever closer without quite arriving, hence the tolerance. A press
    // out of reach still keeps the object awake, because the manager would not wake it if that
    // finger slid nearer.
    const bool rests = glm::distance(Owner().LocalScale(), _originalLocalScale) < kAtRest &&
                       (!color || Distance(*color, _originalColor) < kAtRest);
    if (rests && !_myManager->IsForceActive()) SetEnabled(false);
}

}  // namespace game
