/*
 * Turns pages by moving a single progress value. Drags and tweens change only that value, and
 * `UpdatePages` then hands each page its place and reports the progress, normally once a frame.
 * While a tween runs, drags are ignored, so the two never compete for the value.
 */
#include "game/tutorial/intro/SnapScrollView.h"

#include "engine/draw/Screen.h"
#include "engine/input/Input.h"
#include "engine/ui/widgets/ScrollView.h"
#include "game/ui/states/VisualState.h"

namespace game {

using namespace engine;

void SnapScrollView::Init(const std::vector<std::string>& names) {
    tween_.Kill();
    activeChildren_.clear();
    for (const std::string& name : names) {
        // The order of the names decides the order of the pages; a name without a child is
        // skipped.
        const auto page = std::ranges::find(children, name, [](const auto& one) { return one->Owner().name; });
        if (page != children.end()) activeChildren_.emplace_back(*page)->Owner().SetActive(true);
    }
    // Progress is never negative, so -1 forces the next update.
    progress_ = 0, prevProgress_ = -1;
    UpdatePages();
    prevProgress_ = -1;  // sets the pages once more, as a visual state begins anew with its first frame
    autoScrollCountdown_ = timeAutoScroll;
}

void SnapScrollView::AddChild(VisualState& page) { children.emplace_back(&page); }

std::string SnapScrollView::GetCurrentPageName() const {
    return CurrentPage() < PageCount() ? activeChildren_[static_cast<std::size_t>(CurrentPage())]->Owner().name : "";
}

void SnapScrollView::UpdatePages() {
    if (std::exchange(prevProgress_, progress_) == progress_) return;
    // At progress 0.5 the pages get 0.5, 1.5 and then 2 for all the rest.
    for (float place = 1 - progress_; const auto& page : activeChildren_)
        page->SetState2(std::clamp(place++, 0.0f, 2.0f));
    OnProgressChanged(progress_);
}

void SnapScrollView::MoveTo(float progress, float seconds) {
    tween_.Kill();
    tween_ = TweenOf<float>(
        *this, [this] { return progress_; }, [this](const float& now) { progress_ = now; }, progress, seconds);
}

void SnapScrollView::SetPage(int page, float duration) {
    if (page == CurrentPage()) return;
    autoScrollCountdown_ = timeAutoScroll;
    // Raised before the move, while `CurrentPage` still gives the old page, so listeners must use
    // the argument. The page is not checked against `PageCount`; callers keep it in range.
    OnPageChanged(page);
    MoveTo(static_cast<float>(page), duration);
    if (duration > 0) return;
    tween_.Kill(true);
    UpdatePages();
}

void SnapScrollView::OnFrame() {
    if (activeChildren_.empty()) return;
    UpdatePages();
    if (autoScroll && autoScrollCountdown_ > 0) {
        autoScrollCountdown_ -= TheClock().delta;
        // `SetPage` restarts the countdown. On the last page it stays run down and nothing more
        // turns.
        if (autoScrollCountdown_ <= 0 && CurrentPage() + 1 < PageCount()) SetPage(CurrentPage() + 1, 0.5f);
    }
    if (TheInput().Touches().empty()) return EndDrag(prevPosition_);
    for (const Touch& touch : TheInput().Touches()) {
        if (touch.phase == TouchPhase::Began && !isDragging_) {
            press_ = touch.press;
            BeginDrag(touch.position);
        }
        // Other fingers are ignored for as long as the first press leads.
        if (touch.press != press_) continue;
        if (touch.phase == TouchPhase::Moved) Drag(touch.position);
        else if (touch.Over()) EndDrag(touch.position);
    }
}

void SnapScrollView::OnAppFocused(bool isFocused) {
    if (!isFocused) EndDrag(prevPosition_);
}

void SnapScrollView::BeginDrag(Vec2 at) {
    isDragging_ = !tween_.Active();
    prevPosition_ = prevPositionBegan_ = at;
}

void SnapScrollView::Drag(Vec2 at) {
    constexpr float kTap = 10;  // pixels
    if (!isDragging_ || tween_.Active()) return;
    const Vec2 moved = glm::abs(at - prevPosition_);
    // A move of (3, 8) is vertical, as 8 > 2 * 3, and ends the drag; (8, 3) counts as across, and
    // (5, 5) leaves it open.
    if (!isAcross_ && moved.y > 1 && moved.y > 2 * moved.x) return EndDrag(prevPosition_);
    isAcross_ |= moved.x > 1 && moved.x > 2 * moved.y;
    if (isAcross_ && scrollableContent) scrollableContent->locked = true;
    // A finger going 108 pixels left on a screen 1080 wide turns a tenth of a page forward.
    float delta = (std::exchange(prevPosition_, at).x - at.x) / TheScreen().Size().x;
    if (lockScroll || (delta > 0 && !allowNext)) delta = 0;
    progress_ += delta * amountSwipe * std::clamp(TheClock().delta * 100 * sensitive, 0.0f, 1.0f);
    // Needs at least one page, or the upper bound would lie below the lower.
    progress_ = std::clamp(progress_, 0.0f, static_cast<float>(PageCount() - 1));
    OnDragging(std::abs(at.x - prevPositionBegan_.x) > kTap);
}

void SnapScrollView::EndDrag(Vec2 at) {
    // Called in every frame without touches; the flag makes all but the first call do nothing.
    if (!std::exchange(isDragging_, false) || tween_.Active()) return;
    if (std::exchange(isAcross_, false) && scrollableContent) scrollableContent->locked = false;
    if (progress_ == std::floor(progress_) && at == prevPositionBegan_) return;  // a tap, which is for a button
    if (!snap) {
        MoveTo(static_cast<float>(CurrentPage()), 0.15f);
        return OnPageChanged(CurrentPage());
    }
    // With `minSnap` 20 and a press at x 500, a release at 519 goes forward and one at 520 back.
    // From progress 1.3 forward, the way is 0.7 and takes 0.35 seconds.
    const float target = at.x < prevPositionBegan_.x + minSnap ? std::ceil(progress_) : std::floor(progress_);
    MoveTo(target, std::clamp(std::abs(target - progress_) / 2, 0.15f, 0.4f));
    tween_.OnComplete({*this, [this] { OnPageChanged(CurrentPage()); }});
}

}  // namespace game
