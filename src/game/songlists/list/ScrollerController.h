#pragma once
#include "engine/base/OrderedMap.h"
#include "engine/base/events/Event.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Component.h"
#include "engine/scene/Entity.h"
#include "engine/ui/list/VirtualList.h"
#include "game/kit/container/Injected.h"
#include "game/kit/ui/HeaderOffsetScrollView.h"
#include "game/songlists/list/CellData.h"

namespace engine {
class ListCell;
class ScrollView;
}  // namespace engine

namespace game {

class CellView;
class Container;
struct ScrollToSongCardAnimSignal;

// How a list shows one kind of row.
struct CellItemInfo {
    engine::Ref<engine::Entity> scrollerCellView;  // a template
    float collapsedSize = 0;
    float sizeDifference = 40;  // by how much an open row is taller
    DESCRIBED(CellItemInfo, scrollerCellView, collapsedSize, sizeDifference)
};

// Shows rows of several kinds in the VirtualList on its object, and lets one of them at a time be open.
//
//     { "template": "templates/songs/SongList" }
//     scroller->SetData(SongRowsOf(songs), false);
class ScrollerController : public engine::Component,
                           public engine::IListSource,
                           public IScrollViewHeaderHandler,
                           public Injected<ScrollerController> {
public:
    engine::OrderedMap<TypeCell, CellItemInfo> _cellsInfo;
    engine::Event<CellView&> OnCellBound;  // raised after Refresh; screens set the callbacks of their cards here

    void Construct(Container* resolver) { resolver_ = resolver; }

    // Shares the list with the caller, who may change it later. With null the present rows are shown again from the
    // top.
    void SetData(std::shared_ptr<CellList> data, bool keepPosition);
    void SetData(CellList data, bool keepPosition) {
        SetData(std::make_shared<CellList>(std::move(data)), keepPosition);
    }
    void Clear();
    const CellList& Data() const { return *data_; }

    void AddCellView(TypeCell typeCell, const CellItemInfo& cellItemInfo) { _cellsInfo[typeCell] = cellItemInfo; }
    CellItemInfo* GetCellInfo(TypeCell typeCell) { return _cellsInfo.Find(typeCell); }
    void AddHeaderPrefab(engine::Entity& headerPrefab, engine::Vec2 size) override;
    void UpdateHeaderSize(engine::Vec2 size) override;

    void ExpandByIndex(int index);  // a row that is open already stays open
    void SetBeforeIndexExpand(int index) { beforeIndexExpand_ = index; }
    int ExpandedIndex() const { return beforeIndexExpand_; }  // -1 when no row is open
    // True while the song's card is open in this list, where the player can close it: the CanStop of its preview.
    engine::Delegate<bool()> WhileOpen(const SongPtr& song);
    bool keepsSong = false;  // the preview goes on while the list is hidden

    void ScrollToIndex(int index);  // moves the row to the top of the view at once
    // Moves it to the middle of the view.
    void ScrollToIndexWithAnimation(int index, float duration, engine::Delegate<void()> onComplete = {});
    // Opens the card of the signal's song and scrolls to it. False when the list has no such card; the callbacks of the
    // signal are not called then.
    bool ScrollToSong(const ScrollToSongCardAnimSignal& signal);

    engine::VirtualList& List();
    engine::ScrollView& ScrollRect() { return List().View(); }
    CellView* CellAt(int index);  // null while it is out of sight

    static double& LastClickTime();  // when a row of any list was last tapped

    DESCRIBED(ScrollerController, _cellsInfo)

protected:
    void OnCreated() override;

private:
    int CountCells(engine::VirtualList&) override { return static_cast<int>(data_->size()); }
    float SizeOfCell(engine::VirtualList&, int index) override;
    engine::ListCell* FillCell(engine::VirtualList& list, int index) override;

    IExpandData* ExpandableAt(int index) const;
    void FillSizes();
    void InitializeTween(int dataIndex);
    void ShowExpansion(int index, float part);

    engine::Ref<engine::VirtualList> scroller_;
    Container* resolver_ = nullptr;
    std::shared_ptr<CellList> data_ = std::make_shared<CellList>();
    int beforeIndexExpand_ = -1;
    engine::Tween tween_;
};

}  // namespace game
