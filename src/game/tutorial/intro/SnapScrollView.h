#pragma once
#include "engine/motion/Tween.h"
#include "engine/motion/TweenValue.h"

namespace engine {
class ScrollView;
}  // namespace engine

namespace game {

class VisualState;

// Pages that one value turns: page 0 is seen at progress 0, page 1 at 1. How a page comes and goes is its visual
// state: 0 left of the screen, 1 in its middle, 2 right of it. It reads the first finger itself.
class SnapScrollView : public engine::Component {
public:
    engine::Event<float> OnProgressChanged;
    engine::Event<int> OnPageChanged;
    engine::Event<bool> OnDragging;  // whether the finger has gone far enough not to be a tap
    std::vector<engine::Ref<VisualState>> children;
    float sensitive = 1, amountSwipe = 1;
    float minSnap = 20;  // pixels to the right that bring the page before
    bool snap = false;   // a release goes on to the next page, not to the nearest
    bool allowNext = true, lockScroll = false, autoScroll = false;
    float timeAutoScroll = 3;                           // seconds
    engine::Ref<engine::ScrollView> scrollableContent;  // stands still during a drag across

    void Init(const std::vector<std::string>& names);  // the names of the children that are to be its pages
    void AddChild(VisualState& page);
    void SetPage(int page, float duration);
    int CurrentPage() const { return static_cast<int>(std::nearbyint(progress_)); }
    int PageCount() const { return static_cast<int>(activeChildren_.size()); }
    std::string GetCurrentPageName() const;

    // In the screen's pixels.
    void BeginDrag(engine::Vec2 at);
    void Drag(engine::Vec2 at);
    void EndDrag(engine::Vec2 at);

    DESCRIBED(SnapScrollView, OnProgressChanged, OnPageChanged, OnDragging, children, sensitive, amountSwipe, minSnap,
              snap, allowNext, lockScroll, autoScroll, timeAutoScroll, scrollableContent)

private:
    void OnFrame() override;
    void OnDisabled() override { tween_.Kill(); }
    void OnAppFocused(bool isFocused) override;
    void UpdatePages();
    void MoveTo(float progress, float seconds);

    std::vector<engine::Ref<VisualState>> activeChildren_;
    float progress_ = 0, prevProgress_ = -1, autoScrollCountdown_ = 0;
    engine::Vec2 prevPosition_{0}, prevPositionBegan_{0};
    std::uint32_t press_ = 0;  // the press that drags it
    bool isDragging_ = false, isAcross_ = false;
    engine::Tween tween_;
};

}  // namespace game
