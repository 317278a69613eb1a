/*
 * Draws the left lane's curve of one path, its four control points, the height and lane of the
 * hit, and the point at tHit, on ImGui's foreground. One helper takes places from the owner's
 * space to the world and on to the screen, and the lines and balls share it. Nothing is drawn
 * without a main camera or a path at the chosen index.
 */
#include "game/safemode/vellotap/notes/BezierHitPreview.h"

#include <imgui.h>

#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"
#include "engine/scene/Entity.h"
#include "game/safemode/vellotap/notes/BezierCalc.h"

namespace game::vellotap {

void BezierHitPreview::OnDeveloperGui() {
    const engine::Camera* camera = engine::Camera::Main();
    const BezierPath* path = bezierPathManager ? bezierPathManager->GetBezierPath(selectedPathIndex) : nullptr;
    if (!camera || !path) return;
    const auto onScreen = [&](engine::Vec3 place) {
        const engine::Vec3 at = camera->WorldToScreen(Owner().ToWorld(place));
        // The camera counts y from the bottom and ImGui from the top: on a screen 1080 high, 80
        // becomes 1000.
        return ImVec2(at.x, static_cast<float>(engine::TheScreen().height) - at.y);
    };
    const auto shade = [](const engine::Color& c) { return ImGui::ColorConvertFloat4ToU32({c.r, c.g, c.b, c.a}); };
    // Pixels for one world unit, as AddCircleFilled wants its radius in pixels.
    const float unit = camera->WorldToScreen({1, 0, 0}).x - camera->WorldToScreen({0, 0, 0}).x;
    ImDrawList& list = *ImGui::GetForegroundDrawList();
    const auto line = [&](engine::Vec3 a, engine::Vec3 b, const engine::Color& color) {
        list.AddLine(onScreen(a), onScreen(b), shade(color), 3);
    };
    const auto ball = [&](engine::Vec3 at, float radius, const engine::Color& color) {
        list.AddCircleFilled(onScreen(at), radius * unit, shade(color));
    };

    const BezierCurve curve{path->p0Left, path->p1Left, path->p2Left, path->p3Left};
    const auto step = [&](int i) { return curve.At(static_cast<float>(i) / static_cast<float>(steps)); };
    for (int i = 0; i < steps; ++i) line(step(i), step(i + 1), curveColor);
    ball(curve.p0, 0.11f, {0, 1, 1, 1});
    ball(curve.p1, 0.09f, {0, 1, 0, 1});
    ball(curve.p2, 0.09f, {0, 1, 0, 1});
    ball(curve.p3, 0.11f, {1, 0, 1, 1});
    const engine::Color white{1, 1, 1, 0.7f};
    line({laneX - 100, hitY, 0}, {laneX + 100, hitY, 0}, white);
    ball({laneX, hitY, 0}, 0.06f, white);
    ball(curve.At(tHit), 0.12f, hitColor);
}

}  // namespace game::vellotap
