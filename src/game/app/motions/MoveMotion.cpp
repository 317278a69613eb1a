/*
 * Plays a named style move by sampling it on the owner's opacity, scale and height. Reset stops a
 * running move and puts the owner at its start; Move runs through it with the style's ease.
 */
#include "game/app/motions/MoveMotion.h"

#include "engine/scene/World.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/RectBox.h"
#include "engine/ui/Style.h"

namespace game {
namespace {
engine::StyleMove MoveCalled(const std::string& name) {
    // Zero seconds, so an empty name adds no waiting time.
    return name.empty() ? engine::StyleMove{.seconds = 0} : engine::TheStyle().Move(name);
}
}  // namespace

float MoveMotion::Length(const std::string& move) { return MoveCalled(move).seconds; }

void MoveMotion::Reset(AnimType type) {
    Stop();
    Sample(MoveCalled(MoveFor(type)), type, 0);
}

void MoveMotion::Move(AnimType type) {
    const engine::StyleMove move = MoveCalled(MoveFor(type));
    Run(move.seconds, move.ease, [=, this](float part) { Sample(move, type, part); });
}

void MoveMotion::Sample(const engine::StyleMove& move, AnimType type, float part) {
    const float there =
        type == AnimType::SHOW || type == AnimType::SHOW_BACK ? part : 1 - part;  // 1 when it is at its own place
    // Only the opacity is clamped. An ease that overshoots may carry scale and height past their
    // ends: from scale 0.8, 1.1 gives 1.02.
    Owner().GetOrAdd<engine::CanvasGroup>().alpha = glm::mix(move.alpha, 1.0f, std::clamp(there, 0.0f, 1.0f));
    Owner().SetLocalScale(engine::Vec3(engine::Vec2(glm::mix(move.scale, 1.0f, there)), 1));
    engine::RectBox::On(Owner()).SetAnchoredPosition({0, -move.rise * (1 - there)});
}

}  // namespace game
