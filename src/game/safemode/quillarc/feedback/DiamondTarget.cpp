/*
 * Finds where the on-screen counter lies in the world and shares that place, and the counter
 * itself, through static methods. The counter is looked up at creation, the place on the first
 * frame; until then WorldPosition gives its last value, at first the origin.
 */
#include "game/safemode/quillarc/feedback/DiamondTarget.h"

#include <fmt/format.h>

#include "engine/base/Log.h"
#include "engine/draw/Camera.h"
#include "engine/ui/Canvas.h"
#include "game/safemode/quillarc/feedback/TextDiamond.h"

namespace game::quillarc {
namespace {

// Shared by all targets: a later one overwrites what an earlier one stored.
struct Current {
    engine::Vec3 place{0};
    engine::Ref<TextDiamond> counter;
};
engine::PerRun<Current> current;

}  // namespace

engine::Vec3 DiamondTarget::WorldPosition() { return current->place; }
TextDiamond* DiamondTarget::Counter() { return current->counter.Get(); }

void DiamondTarget::OnCreated() {
    if (target) current->counter = target->GetBelow<TextDiamond>(engine::Inactive::Include);
}

void DiamondTarget::OnFirstFrame() {
    if (!worldCamera) worldCamera = engine::Camera::Main();
    const engine::Canvas* canvas = target ? engine::Canvas::Of(*target) : nullptr;
    // Without a canvas or a camera the stored place stays as it was.
    if (!canvas || !worldCamera) return;
    const engine::Vec2 screen = canvas->ToScreen(target->Position());
    const engine::Vec3 world = worldCamera->ScreenToWorld({screen, worldDepth});
    engine::Log(fmt::format("Screen Position: {} {}", screen.x, screen.y));
    engine::Log(fmt::format("World Position: {} {}", world.x, world.y));
    // The depth serves only the conversion; flights end at z = 0.
    current->place = {world.x, world.y, 0};
}

}  // namespace game::quillarc
