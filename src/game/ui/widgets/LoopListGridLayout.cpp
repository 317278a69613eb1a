/*
 * Shows a long list through a few cells. InitScrollView measures the cell, sets the columns and
 * the size of the content, and fills the view; after that OnScroll works out which entries lie
 * near the view, takes back the cells outside that range and shows the entries that have come in.
 * Between calls a cell is either in ShowedItem, under the index of its entry, or inactive in
 * PoolItem.
 */
#include "game/ui/widgets/LoopListGridLayout.h"

#include "engine/scene/World.h"
#include "engine/ui/RectBox.h"
#include "engine/ui/widgets/ScrollView.h"

namespace game {

using namespace engine;

void LoopListGridLayout::OnCreated() {
    if (auto* view = Owner().Get<ScrollView>()) view->moved += {this, &LoopListGridLayout::OnScroll};
    else LogError("LoopListGridLayout: '" + Owner().name + "' has no ScrollView.");
}

void LoopListGridLayout::InitScrollView(int itemTotalCount, Filler onUpdateItemByIndex) {
    auto* view = Owner().Get<ScrollView>();
    if (!OriginObj || !view) return;
    // An empty range takes back every cell, so that entries already in view are filled and sized
    // anew.
    RecycleOutside(0, 0);
    OriginObj->SetActive(false);
    OriginItemSize = RectBox::Need(*OriginObj).Size();
    // A row has one padding more than it has cells, so one is taken off first. With a width of
    // 320, padding 10 and cells 90 wide, 310 / 100 gives 3 columns.
    const float room = RectBox::Need(Owner()).Width() - Padding.x;
    columns_ = std::max(1, CountItemFit < 0 ? static_cast<int>(room / (OriginItemSize.x + Padding.x)) : CountItemFit);
    if (CountItemFit >= 0) OriginItemSize.x = room / static_cast<float>(columns_) - Padding.x;
    count_ = std::max(0, itemTotalCount);
    OnUpdateItemByIndex = std::move(onUpdateItemByIndex);

    view->Content()->Put(BoxPlace::TopLeft);
    // Rows are rounded up: 7 entries in 3 columns need 3.
    const Vec2 cells(columns_, (count_ + columns_ - 1) / columns_);
    view->Content()->SetSize(cells * (OriginItemSize + Padding) + Vec2(Padding.x, plusContentY));
    OnScroll(view->Scroll());
}

Vec2 LoopListGridLayout::GetPosFromIndex(int index) const {
    return (Vec2(index % columns_, index / columns_) * (OriginItemSize + Padding) + Padding) * Vec2(1, -1);
}

void LoopListGridLayout::OnScroll(Vec2 scroll) {
    if (count_ == 0) return;
    const auto rowAt = [&](float depth) {
        return static_cast<int>(std::floor(depth / (OriginItemSize.y + Padding.y)));
    };
    // With rows 100 high, a scroll of 350 and TopDistant 100, row 2 is the first; the clamp
    // matters near the top, where the depth is negative.
    const int first = std::max(0, rowAt(scroll.y - TopDistant)) * columns_;
    const int end =
        std::min(count_, (rowAt(scroll.y + RectBox::Need(Owner()).Height() + BottomDistant) + 1) * columns_);
    // Comes before showing, so that the cells it frees are used again instead of new copies being
    // made.
    RecycleOutside(first, end);
    for (int index = first; index < end; ++index) {
        if (!ShowedItem.contains(index)) Show(index);
    }
}

void LoopListGridLayout::Show(int index) {
    if (PoolItem.empty()) {
        Entity& content = Owner().Get<ScrollView>()->Content()->Owner();
        PoolItem.push_back(Copy(*OriginObj, &content).GetOrAdd<LoopListGridItem>());
    }
    LoopListGridItem& cell = *(ShowedItem[index] = PoolItem.back());
    PoolItem.pop_back();
    RectBox& box = RectBox::Need(cell.Owner());
    box.Put(BoxPlace::TopLeft);
    box.SetSize(OriginItemSize);
    box.SetAnchoredPosition(GetPosFromIndex(index));
    cell.Index = index;
    cell.Owner().SetActive(true);
    if (OnUpdateItemByIndex) OnUpdateItemByIndex(*this, cell, index);
}

void LoopListGridLayout::RecycleOutside(int first, int end) {
    std::erase_if(ShowedItem, [&](const auto& shown) {
        const auto& [index, cell] = shown;
        if (index >= first && index < end) return false;
        cell->Owner().SetActive(false);
        PoolItem.push_back(cell);
        return true;
    });
}

}  // namespace game
