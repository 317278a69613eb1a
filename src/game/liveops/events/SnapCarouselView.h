#pragma once
#include "engine/input/Pointer.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Entity.h"

namespace engine {
class RectBox;
}  // namespace engine

namespace game {

// An endless row of pages that follows a finger, snaps to whole pages and turns by itself after a pause. It stands
// still while it is touched, so that a tap reaches the page it was meant for, and on a prize to claim. A drag that
// begins upwards or downwards belongs to the list around it.
class SnapCarouselView : public engine::Component,
                         public engine::IPossibleDrag,
                         public engine::IBeginDrag,
                         public engine::IDrag,
                         public engine::IEndDrag {
public:
    engine::Ref<engine::RectBox> _viewport;  // each page is as large as this
    engine::Ref<engine::Entity> _content;    // its active children are the pages
    float _spacing = 24, _snapDuration = 0.25f;
    float _swipeVelocityThreshold = 600;  // a faster finger turns the page, however short its way
    bool _autoRotate = true;
    float _autoRotateIdleSeconds = 5;
    engine::Event<int> OnPageChanged;

    int PageCount() const { return static_cast<int>(_pages.size()); }
    int CurrentPage() const { return _logicalIndex; }
    float ViewportWidth() const;
    float Stride() const { return _pageWidth + _spacing; }
    void Rebuild();
    void GoTo(int index, bool animated);  // the short way round
    void Next();

    void OnPossibleDrag(engine::PointerEvent& event) override;
    void OnBeginDrag(const engine::PointerEvent& event) override;
    void OnDrag(const engine::PointerEvent& event) override;
    void OnEndDrag(const engine::PointerEvent& event) override;

    DESCRIBED(SnapCarouselView, _viewport, _content, _spacing, _snapDuration, _swipeVelocityThreshold, _autoRotate,
              _autoRotateIdleSeconds, Rebuild, GoTo, Next)

private:
    void OnFrame() override;
    void OnDisabled() override;
    bool IsLaidOut() const { return !_pages.empty() && _pageWidth > 0; }
    bool IsHeld();
    bool IsOnPrize() const;
    float Cycle() const { return Stride() * static_cast<float>(PageCount()); }
    void ScrollTo(float scroll, bool forceAnnouncement = false);
    void AnimateTo(float target, bool animated);
    void NormalizeScroll();
    template <class Handler, class Event>
    void PassOn(void (Handler::*handle)(Event&), Event& event) const;

    std::vector<engine::Ref<engine::RectBox>> _pages;
    float _pageWidth = 0, _scroll = 0, _scrollVelocity = 0, _idleTimer = 0;
    double _draggedAt = 0;
    int _logicalIndex = 0;
    bool _isDragging = false, _routeToParent = false;
    std::optional<int> _finger;  // that touches it
    engine::Tween _snapTween;
};

}  // namespace game
