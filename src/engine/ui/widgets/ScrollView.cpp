#include "engine/ui/widgets/ScrollView.h"

#include "engine/input/Input.h"
#include "engine/input/Pointers.h"
#include "engine/motion/TweenValue.h"
#include "engine/time/Clock.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Style.h"

namespace engine {
namespace {

constexpr float kSlowing = 0.12f;  // what is left of its speed after a second
constexpr float kSpringSeconds = 0.09f;
constexpr float kNotch = 240;   // what a notch of the mouse wheel scrolls
constexpr float kSlowest = 20;  // a second

// Past its end the content follows the finger less and less.
float Stretch(float beyond, float view) {
    const float pull = std::abs(beyond) * 0.55f / std::max(view, 1.0f);
    return std::copysign((1 - 1 / (pull + 1)) * view, beyond);
}

// Hands an event to the handlers of another object.
template <class Handler, class Event>
void Hand(Entity* to, void (Handler::*method)(Event&), std::type_identity_t<Event>& event) {
    if (!to) return;
    for (Component* part : to->Components()) {
        auto* handler = part->Active() ? dynamic_cast<Handler*>(part) : nullptr;
        if (handler) (handler->*method)(event);
    }
}
Entity* DragHandlerAbove(const Entity& object) {
    for (Entity* e = object.Parent(); e; e = e->Parent()) {
        for (Component* part : e->Components()) {
            if (part->Active() && dynamic_cast<IDrag*>(part)) return e;
        }
    }
    return nullptr;
}

// The innermost view under the mouse that scrolls the wheel's way.
const ScrollView* UnderWheel(Vec2 wheel) {
    const auto hits =
        ThePointers().Enabled() ? ThePointers().HitsAt(TheInput().MousePosition()) : std::vector<PointerHit>();
    for (const Entity* e = hits.empty() ? nullptr : hits.front().object.Get(); e; e = e->Parent()) {
        const ScrollView* view = e->Get<ScrollView>();
        if (view && view->Active() && !view->locked && (wheel.y != 0 ? view->vertical : view->horizontal)) return view;
    }
    return nullptr;
}

}  // namespace

RectBox* ScrollView::Content() const {
    if (content) return content.Get();
    return Owner().ChildCount() > 0 ? RectBox::Of(Owner().Child(0)) : nullptr;
}

// ---------------------------------------------------------------- where it is
Vec2 ScrollView::Scroll() const {
    const RectBox* moving = Content();
    const RectBox* view = RectBox::Of(Owner());
    if (!moving || !view) return Vec2(0);
    const Rect inner = moving->Area(), outer = view->Area();
    const Vec2 place(moving->Owner().LocalPosition());
    return {outer.x - place.x - inner.x, place.y + inner.Top() - outer.Top()};
}
Vec2 ScrollView::Room() const {
    const RectBox* moving = Content();
    const RectBox* view = RectBox::Of(Owner());
    return moving && view ? glm::max(moving->Size() - view->Size(), Vec2(0)) : Vec2(0);
}
Vec2 ScrollView::Part() const {
    const Vec2 scroll = Scroll(), room = Room();
    return {room.x > 0 ? std::clamp(scroll.x / room.x, 0.0f, 1.0f) : 0,
            room.y > 0 ? std::clamp(scroll.y / room.y, 0.0f, 1.0f) : 0};
}
Vec2 ScrollView::Kept(Vec2 scroll) const {
    const Vec2 now = Scroll(), room = Room();
    return {horizontal ? std::clamp(scroll.x, 0.0f, room.x) : now.x,
            vertical ? std::clamp(scroll.y, 0.0f, room.y) : now.y};
}
void ScrollView::Put(Vec2 scroll) {
    RectBox* moving = Content();
    if (!moving) return;
    const Vec2 by = scroll - Scroll();
    if (std::abs(by.x) < 1e-4f && std::abs(by.y) < 1e-4f) return;
    moving->SetAnchoredPosition(moving->AnchoredPosition() + Vec2(-by.x, by.y));
    moved(scroll);
}
void ScrollView::Stop() {
    gliding_.Kill();
    velocity_ = Vec2(0);
}
void ScrollView::ScrollTo(Vec2 scroll) {
    Stop();
    Put(Kept(scroll));
    from_ = last_ = Scroll();
}
void ScrollView::GlideTo(Vec2 scroll) {
    const StyleMove& move = TheStyle().Move("slide");
    GlideTo(scroll, move.seconds, move.ease);
}
void ScrollView::GlideTo(Vec2 scroll, double seconds, Ease ease, Delegate<void()> done) {
    Stop();
    gliding_ = TweenOf<Vec2>(
                   *this, [this] { return Scroll(); }, [this](const Vec2& at) { Put(Kept(at)); }, Kept(scroll), seconds)
                   .SetEase(ease)
                   .SetUnscaled();
    if (done) gliding_.OnComplete(std::move(done));
}
void ScrollView::Shift(Vec2 by) {
    RectBox* moving = Content();
    if (!moving) return;
    moving->SetAnchoredPosition(moving->AnchoredPosition() + Vec2(-by.x, by.y));
    from_ += by;
    last_ += by;
    if (!gliding_.Active()) return;
    auto& way = static_cast<ValueTween<Vec2>&>(*gliding_.Core());
    way.start += by;
    way.end += by;
}

// ---------------------------------------------------------------- fingers
Vec2 ScrollView::PointOf(const PointerEvent& event) const { return Canvas::PointOn(Owner(), event.current.screen); }

bool ScrollView::GoesAcross(const PointerEvent& event) const {
    if (horizontal && vertical) return false;
    const Vec2 way = glm::abs(event.current.screen - event.press.screen);
    return locked || (horizontal ? way.y > way.x : way.x > way.y);
}
bool ScrollView::IsAnothers(const PointerEvent& event) const { return finger_ && *finger_ != event.finger; }
void ScrollView::OnPossibleDrag(PointerEvent& event) {
    if (IsAnothers(event)) return;
    Stop();  // a finger holds it
    outer_ = nullptr;
    Hand(DragHandlerAbove(Owner()), &IPossibleDrag::OnPossibleDrag, event);
}
void ScrollView::OnBeginDrag(const PointerEvent& event) {
    if (IsAnothers(event)) return;
    finger_ = event.finger;
    if (GoesAcross(event)) {
        outer_ = DragHandlerAbove(Owner());
        if (outer_) return Hand(outer_.Get(), &IBeginDrag::OnBeginDrag, event);
    }
    if (locked) return;
    dragging_ = true;
    start_ = PointOf(event);
    from_ = last_ = Scroll();
}
void ScrollView::OnDrag(const PointerEvent& event) {
    if (IsAnothers(event)) return;
    if (outer_) return Hand(outer_.Get(), &IDrag::OnDrag, event);
    if (!dragging_) return;
    const Vec2 way = PointOf(event) - start_;
    const Vec2 wanted(from_.x - way.x, from_.y + way.y), kept = Kept(wanted), view = RectBox::Need(Owner()).Size();
    Vec2 scroll = kept;
    if (springs) {
        if (horizontal) scroll.x += Stretch(wanted.x - kept.x, view.x);
        if (vertical) scroll.y += Stretch(wanted.y - kept.y, view.y);
    }
    Put(scroll);
}
void ScrollView::OnEndDrag(const PointerEvent& event) {
    if (IsAnothers(event)) return;
    if (outer_) Hand(outer_.Get(), &IEndDrag::OnEndDrag, event);
    LetGo();
}
void ScrollView::LetGo() {
    finger_.reset();
    outer_ = nullptr;
    if (!std::exchange(dragging_, false)) return;
    if (!runsOn) velocity_ = Vec2(0);
    if (snap > 0) {  // to the stop that it would reach
        const Vec2 end = Scroll() + velocity_ * 0.25f;
        GlideTo({std::round(end.x / snap) * snap, std::round(end.y / snap) * snap});
    }
}
void ScrollView::OnDisabled() {
    Stop();
    dragging_ = false;
    finger_.reset();
    outer_ = nullptr;
}

// ---------------------------------------------------------------- its own motion
void ScrollView::OnLateFrame() {
    // The view inside that handed its drag on may be gone before the finger is, and then nobody tells of the end.
    if (finger_ && !TheInput().Find(*finger_)) LetGo();
    const auto seconds = static_cast<float>(TheClock().unscaledDelta);
    if (const Vec2 wheel = TheInput().Wheel(); wheel != Vec2(0) && !dragging_ && UnderWheel(wheel) == this) {
        const Vec2 aim = gliding_.Active() ? static_cast<ValueTween<Vec2>&>(*gliding_.Core()).end : Scroll();
        GlideTo(aim + wheel * (snap > 0 ? snap : kNotch));
    }
    if (seconds <= 0 || gliding_.Active() || !Content()) return;
    const Vec2 now = Scroll();
    if (dragging_) {
        velocity_ = glm::mix(velocity_, (now - last_) / seconds, std::min(1.0f, seconds * 10));
        last_ = now;
        return;
    }
    const Vec2 kept = Kept(now);
    Vec2 next = now;
    for (int i = 0; i < 2; ++i) {
        if (std::abs(kept[i] - now[i]) > 0.01f) {  // springs back
            next[i] = springs ? SmoothDamp(now[i], kept[i], velocity_[i], kSpringSeconds, seconds) : kept[i];
            if (std::abs(next[i] - kept[i]) < 0.5f) next[i] = kept[i], velocity_[i] = 0;
        } else if (velocity_[i] != 0) {
            velocity_[i] *= std::pow(kSlowing, seconds);
            if (std::abs(velocity_[i]) < kSlowest) velocity_[i] = 0;
            next[i] += velocity_[i] * seconds;
        }
    }
    if (!springs) next = Kept(next);
    Put(next);
}

}  // namespace engine
