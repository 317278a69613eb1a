#include "game/liveops/events/SnapCarouselView.h"

#include "engine/base/math/Numbers.h"
#include "engine/input/Input.h"
#include "engine/motion/TweenValue.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RectBox.h"
#include "game/liveops/events/EventBannerItem.h"

namespace game {
namespace {

float Mod(float a, float b) { return a - b * std::floor(a / b); }

int Mod(int a, int b) { return (a % b + b) % b; }

float Rounded(float value) { return static_cast<float>(engine::RoundToEven(value)); }

}  // namespace

float SnapCarouselView::ViewportWidth() const { return _viewport ? _viewport->Width() : 0; }

void SnapCarouselView::Rebuild() {
    _pages.clear();
    _pageWidth = ViewportWidth();
    for (const engine::Entity* child : _content->Children()) {
        engine::RectBox* page = child->OwnActive() ? engine::RectBox::Of(*child) : nullptr;
        if (!page) continue;
        page->Put(engine::BoxPlace::Center);
        page->SetSize(_viewport ? _viewport->Size() : engine::Vec2(0));
        _pages.emplace_back(page);
    }
    _logicalIndex = std::clamp(_logicalIndex, 0, std::max(PageCount() - 1, 0));
    _snapTween.Kill();
    _idleTimer = 0;
    ScrollTo(Stride() * static_cast<float>(_logicalIndex), true);
}

void SnapCarouselView::ScrollTo(float scroll, bool forceAnnouncement) {
    _scroll = scroll;
    if (!IsLaidOut()) return;
    const float half = Cycle() / 2;
    for (int i = 0; i < PageCount(); ++i) {
        const float x = PageCount() == 1 ? 0 : Mod(static_cast<float>(i) * Stride() - _scroll + half, Cycle()) - half;
        if (_pages[i]) _pages[i]->SetAnchoredPosition({x, 0});
    }
    const int index = Mod(engine::RoundToInt(_scroll / Stride()), PageCount());
    if (std::exchange(_logicalIndex, index) != index || forceAnnouncement) OnPageChanged(index);
}

void SnapCarouselView::NormalizeScroll() { ScrollTo(IsLaidOut() ? Mod(_scroll, Cycle()) : _scroll); }

void SnapCarouselView::AnimateTo(float target, bool animated) {
    _snapTween.Kill();
    if (!animated || _snapDuration <= 0 || !Active()) {
        _scroll = target;
        return NormalizeScroll();
    }
    _snapTween =
        engine::TweenOf<float>(
            *this, [this] { return _scroll; }, [this](const float& scroll) { ScrollTo(scroll); }, target, _snapDuration)
            .SetEase(engine::Ease::OutCubic)
            .SetUnscaled()
            .OnComplete({this, &SnapCarouselView::NormalizeScroll});
}

void SnapCarouselView::GoTo(int index, bool animated) {
    if (_pages.empty()) return;
    const float base = Stride() * static_cast<float>(Mod(index, PageCount()));
    AnimateTo(base + Cycle() * Rounded((_scroll - base) / Cycle()), animated);
}

void SnapCarouselView::Next() {
    if (IsLaidOut() && PageCount() >= 2) AnimateTo(Stride() * (Rounded(_scroll / Stride()) + 1), true);
}

void SnapCarouselView::OnFrame() {
    if (_pageWidth != ViewportWidth()) Rebuild();  // a list gives its rows their width after they were enabled
    if (IsHeld() || !_autoRotate || PageCount() < 2 || _isDragging || _snapTween.Playing()) return;
    _idleTimer += engine::TheClock().unscaledDelta;
    if (_idleTimer < _autoRotateIdleSeconds) return;
    _idleTimer = 0;
    if (!IsOnPrize()) Next();
}

bool SnapCarouselView::IsOnPrize() const {
    const engine::Ref<engine::RectBox>& page = _pages[_logicalIndex];
    const auto* banner = page ? page->Owner().GetBelow<EventBannerItem>() : nullptr;
    return banner && banner->HasPrize();
}

// A turn that a tap has stopped ends when the finger has gone.
bool SnapCarouselView::IsHeld() {
    if (!_finger) return false;
    const engine::Touch* touch = engine::TheInput().Find(*_finger);
    if (touch && !touch->Over()) return true;
    _finger.reset();
    if (IsLaidOut() && !_isDragging && !_snapTween.Playing()) AnimateTo(Stride() * Rounded(_scroll / Stride()), true);
    return false;
}

void SnapCarouselView::OnDisabled() {
    _snapTween.Kill();
    _finger.reset();
    _isDragging = _routeToParent = false;
    _idleTimer = 0;
}

template <class Handler, class Event>
void SnapCarouselView::PassOn(void (Handler::*handle)(Event&), Event& event) const {
    const engine::Entity* parent = Owner().Parent();
    if (Handler* outer = parent ? parent->GetAbove<Handler>() : nullptr) (outer->*handle)(event);
}

void SnapCarouselView::OnPossibleDrag(engine::PointerEvent& event) {
    _finger = event.finger;
    _snapTween.Kill();
    _idleTimer = 0;
    PassOn(&engine::IPossibleDrag::OnPossibleDrag, event);
}

void SnapCarouselView::OnBeginDrag(const engine::PointerEvent& event) {
    const engine::Vec2 way = glm::abs(event.current.screen - event.press.screen);
    _routeToParent = way.y > way.x;
    if (_routeToParent) return PassOn(&engine::IBeginDrag::OnBeginDrag, event);
    _isDragging = true;
    _idleTimer = _scrollVelocity = 0;
    _snapTween.Kill();
}

void SnapCarouselView::OnDrag(const engine::PointerEvent& event) {
    if (_routeToParent) return PassOn(&engine::IDrag::OnDrag, event);
    const float dx = event.moved.x / engine::Canvas::PixelsOf(Owner());
    // By how far the finger went in about the last sixtieth of a second: one frame may be much shorter, as a press gets
    // one of its own.
    constexpr float kLeast = 1 / 60.0f;
    const double now = engine::TheClock().unscaledTime;
    const float passed = static_cast<float>(now - std::exchange(_draggedAt, now)) / kLeast;
    _scrollVelocity *= std::max(1 - passed, 0.0f);
    _scrollVelocity -= dx / std::max(engine::TheClock().unscaledDelta, kLeast);
    _idleTimer = 0;
    ScrollTo(_scroll - dx);
}

void SnapCarouselView::OnEndDrag(const engine::PointerEvent& event) {
    if (std::exchange(_routeToParent, false)) return PassOn(&engine::IEndDrag::OnEndDrag, event);
    _isDragging = false;
    _idleTimer = 0;
    if (!IsLaidOut() || PageCount() < 2) return AnimateTo(0, true);
    const float page = _scroll / Stride();
    const bool isSwipe = std::abs(_scrollVelocity) > _swipeVelocityThreshold;
    AnimateTo(Stride() * (!isSwipe ? Rounded(page) : _scrollVelocity > 0 ? std::ceil(page) : std::floor(page)), true);
}

}  // namespace game
