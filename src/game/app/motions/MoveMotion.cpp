#include "game/app/motions/MoveMotion.h"

#include "engine/motion/TweenValue.h"
#include "engine/scene/World.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/RectBox.h"
#include "engine/ui/Style.h"

namespace game {
namespace {
bool Comes(AnimType type) { return type == AnimType::SHOW || type == AnimType::SHOW_BACK; }
}  // namespace

float MoveMotion::Length(const std::string& move) { return move.empty() ? 0 : engine::TheStyle().Move(move).seconds; }

void MoveMotion::Reset(AnimType type) {
    tween_.Kill();
    Sample(MoveFor(type), Comes(type) ? 0.0f : 1.0f);
}

void MoveMotion::Run(AnimType type) {
    const std::string move = MoveFor(type);
    tween_.Kill();
    if (move.empty()) return;
    const float from = Comes(type) ? 0.0f : 1.0f;
    engine::TweenOf<float> tween(
        *this, [from] { return from; }, [this, move](const float& part) { Sample(move, part); }, 1 - from,
        Length(move));
    tween.SetEase(engine::TheStyle().Move(move).ease).SetUnscaled();
    tween_ = tween;
}

void MoveMotion::Sample(const std::string& name, float part) {
    const engine::StyleMove move = name.empty() ? engine::StyleMove{} : engine::TheStyle().Move(name);
    Owner().GetOrAdd<engine::CanvasGroup>().alpha = glm::mix(move.alpha, 1.0f, std::clamp(part, 0.0f, 1.0f));
    Owner().SetLocalScale(engine::Vec3(engine::Vec2(glm::mix(move.scale, 1.0f, part)), 1));
    engine::RectBox::On(Owner()).SetAnchoredPosition({0, -move.rise * (1 - part)});
}

}  // namespace game
