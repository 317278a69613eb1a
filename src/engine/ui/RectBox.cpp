#include "engine/ui/RectBox.h"

namespace engine {

RectBox& RectBox::On(Entity& object) {
    RectBox* box = Of(object);
    return box ? *box : object.Add<RectBox>();
}
RectBox* RectBox::Parent() const {
    const Entity* above = Owner().Parent();
    return above ? Of(*above) : nullptr;
}

void RectBox::Put(BoxPlace place) {
    if (place == BoxPlace::Free) return;
    struct Anchors {
        BoxPlace place;
        Vec2 min, max;
    };
    static constexpr Anchors places[] = {
        {BoxPlace::Fill, {0, 0}, {1, 1}},
        {BoxPlace::TopEdge, {0, 1}, {1, 1}},
        {BoxPlace::MiddleRow, {0, 0.5f}, {1, 0.5f}},
        {BoxPlace::BottomEdge, {0, 0}, {1, 0}},
        {BoxPlace::LeftEdge, {0, 0}, {0, 1}},
        {BoxPlace::MiddleColumn, {0.5f, 0}, {0.5f, 1}},
        {BoxPlace::RightEdge, {1, 0}, {1, 1}},
        {BoxPlace::TopLeft, {0, 1}, {0, 1}},
        {BoxPlace::Top, {0.5f, 1}, {0.5f, 1}},
        {BoxPlace::TopRight, {1, 1}, {1, 1}},
        {BoxPlace::Left, {0, 0.5f}, {0, 0.5f}},
        {BoxPlace::Center, {0.5f, 0.5f}, {0.5f, 0.5f}},
        {BoxPlace::Right, {1, 0.5f}, {1, 0.5f}},
        {BoxPlace::BottomLeft, {0, 0}, {0, 0}},
        {BoxPlace::Bottom, {0.5f, 0}, {0.5f, 0}},
        {BoxPlace::BottomRight, {1, 0}, {1, 0}},
    };
    const Anchors& p = *std::ranges::find(places, place, &Anchors::place);
    for (int i = 0; i < 2; ++i) {
        if (p.min[i] != p.max[i]) delta_[i] = 0;
    }
    anchorMin_ = p.min;
    anchorMax_ = p.max;
    pivot_ = (p.min + p.max) / 2.0f;
    position_ = Vec2(0);
    Changed();
}
void RectBox::SetAnchors(Vec2 min, Vec2 max) {
    anchorMin_ = min;
    anchorMax_ = max;
    Changed();
}
void RectBox::SetPivot(Vec2 pivot) {
    pivot_ = pivot;
    Changed();
}
void RectBox::SetAnchoredPosition(Vec2 position) {
    if (position_ == position) return;
    position_ = position;
    Changed();
}
void RectBox::SetSizeDelta(Vec2 delta) {
    if (delta_ == delta) return;
    delta_ = delta;
    Changed();
}
void RectBox::SetOffsets(Vec2 min, Vec2 max) {
    delta_ = max - min;
    position_ = min + delta_ * pivot_;
    Changed();
}
void RectBox::SetInsetsInData(std::optional<Vec4> insets) {
    if (!insets) return;
    const Vec4 in = *insets;
    for (int i = 0; i < 2; ++i) {  // only where it grows with its parent
        if (anchorMin_[i] == anchorMax_[i]) continue;
        const float low = i == 0 ? in.x : in.w, high = i == 0 ? in.z : in.y;
        delta_[i] = -low - high;
        position_[i] = low + delta_[i] * pivot_[i];
    }
    Changed();
}
// Where it grows with its parent, a 0 leaves what the insets say.
void RectBox::SetSizeInData(std::optional<Vec2> size) {
    if (size) SetSizeDelta(Given(*size, delta_));
}
void RectBox::SetPositionInData(std::optional<Vec2> position) {
    if (position) SetAnchoredPosition(Given(*position, position_));
}
Vec2 RectBox::Given(Vec2 value, Vec2 now) const {
    for (int i = 0; i < 2; ++i) {
        if (anchorMin_[i] == anchorMax_[i] || value[i] != 0) now[i] = value[i];
    }
    return now;
}

Vec2 RectBox::Size() const {
    const Vec2 share = anchorMax_ - anchorMin_;
    if (share == Vec2(0)) return delta_;
    const RectBox* above = Parent();
    return above ? above->Size() * share + delta_ : delta_;
}
void RectBox::SetSize(Vec2 size) {
    const RectBox* above = Parent();
    SetSizeDelta(above ? size - above->Size() * (anchorMax_ - anchorMin_) : size);
}
Rect RectBox::Area() const {
    const Vec2 size = Size(), low = -size * pivot_;
    return {low.x, low.y, size.x, size.y};
}
std::array<Vec3, 4> RectBox::WorldCorners() const {
    const Rect a = Area();
    const Entity& e = Owner();
    return {e.ToWorld({a.x, a.y, 0}), e.ToWorld({a.Right(), a.y, 0}), e.ToWorld({a.Right(), a.Top(), 0}),
            e.ToWorld({a.x, a.Top(), 0})};
}
Rect RectBox::WorldArea() const {
    const auto corners = WorldCorners();
    Vec3 low = corners[0], high = corners[0];
    for (const Vec3 corner : corners) {
        low = glm::min(low, corner);
        high = glm::max(high, corner);
    }
    return {low.x, low.y, high.x - low.x, high.y - low.y};
}

// In the parent's own coordinates, whose origin is its pivot.
Vec2 RectBox::AnchorPoint() const {
    const RectBox* above = Parent();
    if (!above) return Vec2(0);
    return above->Size() * (anchorMin_ + (anchorMax_ - anchorMin_) * pivot_ - above->pivot_);
}
Vec2 RectBox::LocalPlace() const { return AnchorPoint() + position_; }
void RectBox::SetLocalPlace(Vec2 place) { position_ = place - AnchorPoint(); }

}  // namespace engine
