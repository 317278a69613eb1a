/*
 * Turns a finger's place on the track into a value, and the value into anchors for the handle and
 * the fill. Follow finds the part of the track that lies before the finger; Change limits, stores,
 * shows and tells. The setters go through Change as well, so the boxes and `value_` agree.
 */
#include "engine/ui/widgets/Slider.h"

#include "engine/ui/Canvas.h"

namespace engine {

void Slider::Change(float value, bool tell) {
    // The inner max keeps clamp's bounds in order: with least 5 and most 3 each value becomes 5,
    // and the part below 0.
    value = std::clamp(whole ? std::round(value) : value, least, std::max(least, most));
    const bool changes = value != value_;
    value_ = value;
    const float part = most > least ? (value - least) / (most - least) : 0;
    const int axis = vertical ? 1 : 0;
    const auto put = [&](RectBox& box, bool moves) {
        Vec2 min = box.AnchorMin(), max = box.AnchorMax();
        max[axis] = part;
        if (moves) min[axis] = part;
        box.SetAnchors(min, max);
    };
    if (handle) put(*handle, true);
    if (fill) put(*fill, false);
    if (changes && tell) changed(value_);
}

void Slider::OnPointerDown(const PointerEvent& event) {
    if (Pressed()) return;
    Control::OnPointerDown(event);
    finger_ = event.finger;
    Follow(event);
}
void Slider::OnPointerUp(const PointerEvent& event) {
    if (event.finger == finger_) Control::OnPointerUp(event);
}
void Slider::Follow(const PointerEvent& event) {
    if (!Usable() || event.finger != finger_) return;
    const RectBox* track = handle && handle->Parent() ? handle->Parent() : RectBox::Of(Owner());
    const Rect area = track->Area();
    const Vec2 at = Canvas::PointOn(track->Owner(), event.current.screen);
    const float part = vertical ? (at.y - area.y) / area.height : (at.x - area.x) / area.width;
    // A track without length gives infinity or NaN here, and the value stays.
    if (std::isfinite(part)) Change(least + std::clamp(part, 0.0f, 1.0f) * (most - least), true);
}

}  // namespace engine
