#include "game/ui/parts/Pager.h"

#include "engine/ui/Image.h"
#include "engine/ui/widgets/ScrollView.h"

namespace game {

namespace {
constexpr float kTurningPart = 0.12f;  // of its width: a shorter drag springs back
constexpr float kDimDot = 0.3f;
}  // namespace

engine::ScrollView& Pager::View() const { return *Owner().Get<engine::ScrollView>(); }
float Pager::Width() const { return engine::RectBox::Need(Owner()).Width(); }

int Pager::Count() const {
    return static_cast<int>(std::ranges::count_if(View().Content()->Owner().Children(), &engine::Entity::OwnActive));
}

void Pager::TurnTo(int page) {
    LayOut();
    Choose(page);
    View().GlideTo({Width() * static_cast<float>(page_), 0});
}

void Pager::JumpTo(int page) {
    LayOut();
    Choose(page);
    View().ScrollTo({Width() * static_cast<float>(page_), 0});
}

void Pager::Choose(int page) {
    page = std::clamp(page, 0, std::max(0, Count() - 1));
    rested_ = 0;
    const bool turns = std::exchange(page_, page) != page;
    ShowDots();
    if (turns) turned(page);
}

void Pager::LayOut() {
    const engine::Vec2 size = engine::RectBox::Need(Owner()).Size();
    laidOut_ = 0;
    for (engine::Entity* page : View().Content()->Owner().Children()) {
        if (!page->OwnActive()) continue;
        engine::RectBox& box = engine::RectBox::On(*page);
        box.SetAnchors({0, 0.5f}, {0, 0.5f});
        box.SetSize(size);
        box.SetAnchoredPosition(
            {size.x * (static_cast<float>(laidOut_++) + box.Pivot().x), size.y * (box.Pivot().y - 0.5f)});
    }
    View().Content()->SetWidth(size.x * static_cast<float>(laidOut_));
}

void Pager::ShowDots() const {
    if (!dots) return;
    const auto count = static_cast<std::size_t>(Count());
    while (dots->ChildCount() < count) engine::TheWorld().Copy(dots->Child(0), dots.Get());
    for (std::size_t i = 0; i < dots->ChildCount(); ++i) {
        dots->Child(i).SetActive(count > 1 && i < count);
        dots->Child(i).Get<engine::Image>()->SetAlpha(static_cast<int>(i) == page_ ? 1 : kDimDot);
    }
}

void Pager::OnFrame() {
    const bool isResized = std::abs(View().Content()->Width() - Width() * static_cast<float>(laidOut_)) > 1;
    if (Count() != laidOut_ || isResized) JumpTo(page_);
    rested_ = View().Dragged() ? 0 : rested_ + engine::TheClock().unscaledDelta;
    if (turnsAfter > 0 && rested_ >= turnsAfter) Next();
    const bool isBetweenPages = std::abs(View().Scroll().x - Width() * static_cast<float>(page_)) > 1;
    if (View().Resting() && isBetweenPages) TurnTo(page_);  // a finger has stopped it on its way
}

void Pager::OnEndDrag(const engine::PointerEvent&) {
    const float dragged = View().Scroll().x / Width() - static_cast<float>(page_);
    TurnTo(page_ + (std::abs(dragged) < kTurningPart ? 0 : dragged > 0 ? 1 : -1));
}

}  // namespace game
