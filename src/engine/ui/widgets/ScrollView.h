#pragma once
#include "engine/input/Pointer.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Component.h"
#include "engine/ui/RectBox.h"

namespace engine {

// Moves a larger box behind its own. A finger pushes it, it runs on and springs back from its ends. A drag across its
// direction goes to the scroll view around it, if there is one. Of several fingers the one that began to drag counts.
class ScrollView final : public Component, public IPossibleDrag, public IBeginDrag, public IDrag, public IEndDrag {
public:
    Ref<RectBox> content;  // none: its first child
    bool horizontal = false, vertical = true;
    bool runsOn = true;   // after the finger has left
    bool springs = true;  // past its ends
    bool locked = false;  // fingers do not move it
    float snap = 0;       // it comes to rest at multiples of this
    Event<Vec2> moved;    // where it is now

    // How far the content's upper left corner has gone beyond the view's: x to the left, y upwards.
    Vec2 Scroll() const;
    void ScrollTo(Vec2 scroll);  // at once; ends what it was doing
    void GlideTo(Vec2 scroll);   // as the style moves
    void GlideTo(Vec2 scroll, double seconds, Ease ease = Ease::OutQuad, Delegate<void()> done = {});
    void GlideToTop() { GlideTo(Vec2(0)); }
    Vec2 Room() const;  // the most it can scroll
    Vec2 Part() const;  // of that, from 0 to 1
    void SetPart(Vec2 part) { ScrollTo(part * Room()); }
    void Stop();
    bool Dragged() const { return dragging_; }
    bool Resting() const { return !dragging_ && velocity_ == Vec2(0) && !gliding_.Active(); }
    RectBox* Content() const;
    void Shift(Vec2 by);  // of what lies behind the view: its own motion goes on from there

protected:
    void OnDisabled() override;
    void OnLateFrame() override;
    void OnPossibleDrag(PointerEvent& event) override;
    void OnBeginDrag(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnEndDrag(const PointerEvent& event) override;
    DESCRIBED(ScrollView, content, horizontal, vertical, runsOn, springs, locked, snap, moved, GlideToTop)

private:
    void Put(Vec2 scroll);
    Vec2 Kept(Vec2 scroll) const;  // within its ends, and still where it may not move
    Vec2 PointOf(const PointerEvent& event) const;
    bool GoesAcross(const PointerEvent& event) const;
    bool IsAnothers(const PointerEvent& event) const;
    void LetGo();
    bool dragging_ = false;
    std::optional<int> finger_;  // that drags it, or what has taken over the drag
    Ref<Entity> outer_;          // what has taken over the drag
    Vec2 start_{0}, from_{0}, velocity_{0}, last_{0};
    Tween gliding_;
};

}  // namespace engine
