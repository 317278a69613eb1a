#pragma once
#include "engine/input/Pointer.h"
#include "engine/scene/Component.h"

namespace engine {
class RectBox;
}

namespace game {

// A cell of a LoopListGridLayout.
class LoopListGridItem : public engine::Component {
public:
    int Index = 0;  // of the entry that it shows
    DESCRIBED(LoopListGridItem)
};

// Makes the scroll view beside it a grid of equal cells, of which only those near the view exist: the others wait in
// a pool.
class LoopListGridLayout : public engine::Component, public engine::IEndDrag {
public:
    using Filler = engine::Delegate<void(LoopListGridLayout&, LoopListGridItem&, int index)>;

    engine::Ref<engine::Entity> OriginObj;  // the cell that is copied
    engine::Vec2 Padding{1, 1};             // between cells, and at the edges
    float TopDistant = 100, BottomDistant = 100;
    int CountItemFit = -1;  // cells in a row, which are then sized to fit; negative: as many as there is room for
    float plusContentY = 0;
    engine::Event<> EndDragAction;

    void InitScrollView(int itemTotalCount, Filler onUpdateItemByIndex);  // may be called again, for other entries
    // After the caller has changed its entries: the cells in view are filled anew.
    void AddNewItem(int count = 1) { InitScrollView(count_ + count, OnUpdateItemByIndex); }
    void RemoveThisItem() { InitScrollView(count_ - 1, OnUpdateItemByIndex); }
    int MaxItemCount() const { return count_; }
    engine::Vec2 GetPosFromIndex(int index) const;
    DESCRIBED(LoopListGridLayout, OriginObj, Padding, TopDistant, BottomDistant, CountItemFit, plusContentY,
              EndDragAction)

private:
    void OnCreated() override;
    void OnEndDrag(const engine::PointerEvent&) override { EndDragAction(); }
    void OnScroll(engine::Vec2 scroll);
    void Show(int index);
    void RecycleOutside(int first, int end);

    int count_ = 0, columns_ = 1;
    engine::Vec2 OriginItemSize{0};
    Filler OnUpdateItemByIndex;
    std::vector<engine::Ref<LoopListGridItem>> PoolItem;
    std::map<int, engine::Ref<LoopListGridItem>> ShowedItem;
};

}  // namespace game
