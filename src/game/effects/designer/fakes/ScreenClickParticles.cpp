/*
 * Divides the screen's width into four and, on a press, shows the object with the index of that
 * quarter.
 */
#include "game/effects/designer/fakes/ScreenClickParticles.h"

#include <fmt/format.h>

#include "engine/base/Log.h"
#include "engine/draw/Screen.h"
#include "game/effects/Showing.h"

namespace game {
namespace {

constexpr int kQuarters = 4;

}  // namespace

void ScreenClickParticles::OnFrame() {
    if (!PrimaryPointer::WentDown()) return;
    const float part = PrimaryPointer::OnScreen().x / engine::TheScreen().Size().x;
    // At 0.6 of the width, 2.4 is cut to 2; the right edge gives 4, clamped to 3.
    const int quarter = std::clamp(static_cast<int>(part * kQuarters), 0, kQuarters - 1);
    engine::Log(fmt::format("screen quarter {}", quarter + 1));
    ShowOnly(triggerObjects, -1);  // the same one begins anew
    ShowOnly(triggerObjects, quarter);
}

}  // namespace game
