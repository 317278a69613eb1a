/*
 * Moves a bar sideways like a rubber band: PlayAnim first stretches it over both its present and
 * its new place, then draws it together at the new one. The bar is handled as a left and a right
 * edge, from which EdgesTo derives width and position.
 */
#include "game/ui/widgets/ScaleAnimBar.h"

#include "engine/motion/Sequence.h"
#include "engine/ui/UiTweens.h"

namespace game {

void ScaleAnimBar::Init() {
    if (!rectTransform) rectTransform = engine::RectBox::Need(Owner());
    if (cacheFitWidth) width_ = cacheFitWidth->Width();
    if (!width_) width_ = rectTransform->Width();
    // Left alone during a move, when the tween sets the width.
    if (!move_.Active()) rectTransform->SetWidth(*width_);
}

engine::Vec2 ScaleAnimBar::Edges() const {
    const engine::Rect area = rectTransform->Area();
    return engine::Vec2(area.x, area.Right()) + rectTransform->Owner().LocalPosition().x;
}

engine::Tween ScaleAnimBar::EdgesTo(engine::Vec2 edges, engine::Ease ease) const {
    const auto put = [bar = rectTransform](const engine::Vec2& to) {
        bar->SetWidth(to.y - to.x);
        const engine::Vec3 place = bar->Owner().LocalPosition();
        // The position is that of the pivot: edges 100 and 200 with pivot 0.5 give 150.
        bar->Owner().SetLocalPosition({std::lerp(to.x, to.y, bar->Pivot().x), place.y, place.z});
    };
    return engine::TweenOf<engine::Vec2>(
               *rectTransform, [this] { return Edges(); }, put, edges, TIME_EFFECT)
        .SetEase(ease);
}

void ScaleAnimBar::PlayAnim(engine::Vec2 target) {
    Init();
    move_.Kill();
    const engine::Vec2 now = Edges(), end = target.x + engine::Vec2(-0.5f, 0.5f) * *width_;
    engine::Sequence move;
    // A bar 40 wide from 80 to 120, sent to 300, first spans 80 to 320 and then 280 to 320.
    move.Append(EdgesTo({std::min(now.x, end.x), std::max(now.y, end.y)}, engine::Ease::InOutQuad));
    move.Append(EdgesTo(end, engine::Ease::OutQuart));
    move_ = move.SetTarget(*this);
}

}  // namespace game
