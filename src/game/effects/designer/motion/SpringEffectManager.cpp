/*
 * Collects presses from keys, touches and outside calls as points in the canvas's coordinates.
 * They wait in triggered_ until OnFrame moves them to centers_, which springy objects read to find
 * how near a press is. Registered objects are enabled when centers appear after a frame without
 * them, and put themselves to sleep again.
 */
#include "game/effects/designer/motion/SpringEffectManager.h"

#include <fmt/format.h>

#include "engine/base/Log.h"
#include "engine/input/Input.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RectBox.h"
#include "game/effects/designer/motion/SpringyObjectEffect.h"

namespace game {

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
    // An object already in the list still gets this manager; the search only prevents a second
    // entry.
    object.SetManager(this);
    const engine::Ref<SpringyObjectEffect> added(object);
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
    // An unlisted key gets the list's size as its index, which the next test refuses.
    const auto index =
        static_cast<std::size_t>(std::ranges::find(keysToApplyForce, static_cast<int>(key)) - keysToApplyForce.begin());
    // With 3 keys and 2 positions, the third key has index 2 and only logs a warning.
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
    // Must be read before centers_ is replaced, to notice the change from none to some.
    const bool wasActive = IsForceActive();
    // Emptying triggered_ makes a press last one frame, so held keys and touches are added again
    // each time.
    centers_ = std::exchange(triggered_, {});
    // A press outside the canvas is dropped before the test below, so it wakes nothing.
    std::erase_if(centers_, [this](engine::Vec2 center) { return !canvasRectTransform->Area().Contains(center); });
    if (wasActive || !IsForceActive()) return;
    for (const auto& object : _managedSpringyObjects) {
        // A registered object may have been destroyed since, hence the test of its reference.
        if (object) object->SetEnabled(true);
    }
}

}  // namespace game
