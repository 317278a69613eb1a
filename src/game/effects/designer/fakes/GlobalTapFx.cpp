/*
 * Keeps one effect per finger in activeTaps: a finger that comes down gets a copy of the start
 * template, which follows it, and a lift or a cancel replaces it with a short-lived copy of the
 * release template. Both are placed under the canvas found on the first frame. Disabling destroys
 * the held effects, while release copies run out by themselves.
 */
#include "game/effects/designer/fakes/GlobalTapFx.h"

#include <fmt/format.h>

#include "engine/base/Log.h"
#include "engine/input/Input.h"
#include "engine/scene/World.h"
#include "engine/time/Clock.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Label.h"
#include "engine/ui/RectBox.h"
#include "game/effects/designer/Tools.h"
#include "game/effects/designer/motion/TransformOverDuration.h"

namespace game {
namespace {

// A press plays the curves from 0 to 0.2, a release from 0.675 to 1.
constexpr float kPressEnd = 0.2f, kReleaseStart = 0.675f;  // on the curves of the pulses

}  // namespace

void GlobalTapFx::OnFirstFrame() {
    if (const engine::Canvas* canvas = engine::Canvas::Of(Owner())) parentCanvas = &canvas->Owner();
    if (parentCanvas && startObjectPrefab && releaseObjectPrefab) return;
    engine::LogError("GlobalTapFx needs a canvas above it and two templates that are parts of an interface.");
    // OnFrame tests only the canvas and spawning dereferences both templates unchecked, so the
    // component must not run without them.
    SetEnabled(false);
}

void GlobalTapFx::OnFrame() {
    if (!parentCanvas) return;
    for (const engine::Touch& touch : engine::TheInput().Touches()) {
        const auto tap = activeTaps.find(touch.finger);
        if (touch.phase == engine::TouchPhase::Began) ProcessTapBegan(touch);
        else if (tap == activeTaps.end()) continue;
        else if (touch.Over()) ProcessTapEndedOrCanceled(touch);
        else if (tap->second.effect) SetFxPosition(*tap->second.effect, touch.position);
    }
    UpdateDebugText();
}

void GlobalTapFx::OnDisabled() {
    for (const auto& [finger, tap] : std::exchange(activeTaps, {})) {
        if (tap.effect) DestroyAfter(*tap.effect, 0);
    }
}

void GlobalTapFx::ProcessTapBegan(const engine::Touch& touch) {
    // Overwriting the entry of a finger that is still listed would leave its old effect on the
    // canvas.
    DestroyCurrentFxInstance(touch.finger);
    engine::Entity& effect = Spawn(*startObjectPrefab, fmt::format("TapFx_{}_Active", touch.finger), touch.position);
    activeTaps[touch.finger] = {&effect, engine::TheClock().time};
    // The final true holds the look reached at 0.2 for as long as the finger stays down.
    if (auto* pulse = effect.Get<TransformOverDuration>()) pulse->PulseFromTo(0, kPressEnd, startDuration, true);
}

void GlobalTapFx::ProcessTapEndedOrCanceled(const engine::Touch& touch) {
    DestroyCurrentFxInstance(touch.finger);
    engine::Entity& ghost =
        Spawn(*releaseObjectPrefab, fmt::format("TapFx_{}_Release_Ghost", touch.finger), touch.position);
    auto* pulse = ghost.Get<TransformOverDuration>();
    if (!pulse) return engine::Destroy(ghost);
    pulse->PulseFromTo(kReleaseStart, 1, releaseDuration, true);
    DestroyAfter(ghost, releaseDuration);
}

engine::Entity& GlobalTapFx::Spawn(const engine::RectBox& prefab, std::string name, engine::Vec2 onScreen) const {
    engine::Entity& effect = engine::Copy(prefab.Owner(), parentCanvas.Get());
    effect.name = std::move(name);
    effect.SetActive(true);
    SetFxPosition(effect, onScreen);
    return effect;
}

void GlobalTapFx::SetFxPosition(engine::Entity& effect, engine::Vec2 onScreen) const {
    effect.SetLocalPosition({engine::Canvas::PointOn(*parentCanvas, onScreen), 0});
}

void GlobalTapFx::DestroyCurrentFxInstance(int finger) {
    // The entry goes even when its effect no longer exists, so the map lists only fingers that are
    // down.
    const auto tap = activeTaps.extract(finger);
    if (tap && tap.mapped().effect) engine::Destroy(*tap.mapped().effect);
}

void GlobalTapFx::UpdateDebugText() const {
    if (!debugText) return;
    debugText->text = activeTaps.empty() ? "Debug:\n-" : "Debug:";
    for (const auto& [finger, tap] : activeTaps) {
        // With the default 0.2, a finger down for 0.15 seconds reads Start and one down for 0.3
        // reads Hold.
        debugText->text += fmt::format("\nID {}: {}", finger,
                                       engine::TheClock().time - tap.startTime < startDuration ? "Start" : "Hold");
    }
}

}  // namespace game
